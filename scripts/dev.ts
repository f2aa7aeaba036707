// Runs the app from its sources beside a sandbox: a saved change shows at once, and what was typed stays.
import { spawn } from 'node:child_process';

import { endWith, greet, startSandbox } from '../sandbox/start.ts';

try {
  const sandbox = await startSandbox();
  greet(sandbox);
  const bundler = spawn('expo', ['start', '--web', '--localhost'], {
    stdio: 'inherit',
    env: { ...process.env, SANDBOX: sandbox.origin('app') },
  });
  bundler.once('error', endWith);
  bundler.once('exit', (code) => process.exit(code ?? 0));
} catch (failure) {
  endWith(failure);
}
