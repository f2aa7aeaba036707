import { spawn } from 'node:child_process';

import type { Sandbox } from '../sandbox/sandbox.ts';
import { exitWithMessage } from '../sandbox/start.ts';

/**
 * Serves the app from its source code, with the settings of this sandbox. When the bundler ends, the current process
 * ends too.
 */
export function startBundler(sandbox: Sandbox, ...options: string[]): void {
  const bundler = spawn('expo', ['start', '--localhost', ...options], {
    // No messages are sent on the "ipc" channel. It closes when this process ends, and metro.config.js then stops the
    // bundler.
    stdio: ['inherit', 'inherit', 'inherit', 'ipc'],
    // Without EXPO_NO_DEPENDENCY_VALIDATION, Expo would suggest other versions of packages. The versions are pinned on
    // purpose.
    env: { ...process.env, SANDBOX: sandbox.getOrigin('app'), EXPO_NO_DEPENDENCY_VALIDATION: '1' },
  });
  bundler.once('error', exitWithMessage);
  bundler.once('exit', (code) => process.exit(code ?? 0));
}
