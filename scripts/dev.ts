// Runs the app from its source code, together with a sandbox. The browser shows each saved change at once.
import { watch } from 'node:fs';
import { Worker } from 'node:worker_threads';

import { exitWithMessage, printURLs, startSandbox } from '../sandbox/start.ts';
import { startBundler } from './bundler.ts';

const restartDelay = 200;

const sandbox = await startSandbox().catch(exitWithMessage);
printURLs(sandbox);
startBundler(sandbox, '--web');

let runningSandbox: { stop: () => Promise<unknown> } = sandbox;
let restartTimer: NodeJS.Timeout | undefined;
// An editor can save several files at once, so wait for the last change.
watch('sandbox', { recursive: true }, () => {
  clearTimeout(restartTimer);
  restartTimer = setTimeout(restartSandbox, restartDelay);
});

/** Starts the new sandbox in another thread, because Node loads changed files only in a new thread. */
async function restartSandbox() {
  await runningSandbox.stop();
  const env = { ...process.env, PORT: `${sandbox.port}` };
  // The thread would print the same URLs again, so `stdout: true` hides its output.
  const thread = new Worker('./sandbox/main.ts', { env, stdout: true });
  thread.once('error', console.error);
  runningSandbox = { stop: () => thread.terminate() };
  console.log('The code of the sandbox has changed, so it restarts with new sample data. Sign in again.');
}
