import { spawn } from 'node:child_process';

import type { Sandbox } from '../sandbox/sandbox.ts';
import { exitWithMessage } from '../sandbox/start.ts';

/** Serves the app from its sources, with the settings of this sandbox. The command ends with it. */
export function startBundler(sandbox: Sandbox, ...options: string[]): void {
  const bundler = spawn('expo', ['start', '--localhost', ...options], {
    // By the fourth it notices how ever the command ends, and ends too: see metro.config.js.
    stdio: ['inherit', 'inherit', 'inherit', 'ipc'],
    // The packages' versions are pinned on purpose: no advice to change them.
    env: { ...process.env, SANDBOX: sandbox.origin('app'), EXPO_NO_DEPENDENCY_VALIDATION: '1' },
  });
  bundler.once('error', exitWithMessage);
  bundler.once('exit', (code) => process.exit(code ?? 0));
}
