import { spawn } from 'node:child_process';

import type { Sandbox } from '../sandbox/sandbox.ts';
import { endWith } from '../sandbox/start.ts';

/** Serves the app from its sources, with the settings of this sandbox. The command ends with it, and it with the command. */
export function startBundler(sandbox: Sandbox, ...options: string[]): void {
  const bundler = spawn('expo', ['start', '--localhost', ...options], {
    stdio: 'inherit',
    env: { ...process.env, SANDBOX: sandbox.origin('app') },
  });
  bundler.once('error', endWith);
  bundler.once('exit', (code) => process.exit(code ?? 0));
  process.once('exit', () => bundler.kill());
}
