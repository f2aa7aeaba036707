// Runs the app from its source code, together with a sandbox. The browser shows each saved change at once.
import { watch } from 'node:fs';
import { Worker } from 'node:worker_threads';

import { exitWithMessage, printURLs, startSandbox } from '../sandbox/start.ts';
import { startBundler } from './bundler.ts';

const restartDelay = 200;

const firstSandbox = await startSandbox().catch(exitWithMessage);
const { port } = firstSandbox;
printURLs(firstSandbox);
startBundler(firstSandbox, '--web');

let currentSandbox: { stop: () => Promise<unknown> } = firstSandbox;
let restartTimer: NodeJS.Timeout | undefined;
// An editor can save several files at once, so wait for the last change.
watch('sandbox', { recursive: true }, () => {
  clearTimeout(restartTimer);
  restartTimer = setTimeout(restartSandbox, restartDelay);
});

/** Starts the new sandbox in another thread, because Node loads changed files only in a new thread. */
async function restartSandbox() {
  await currentSandbox.stop();
  const env = { ...process.env, PORT: `${port}` };
  // The thread would print the same URLs again, so `stdout: true` hides its output.
  const thread = new Worker('./sandbox/main.ts', { env, stdout: true });
  thread.once('error', console.error);
  currentSandbox = { stop: () => thread.terminate() };
  console.log('The code of the sandbox has changed, so it restarts with new sample data. Sign in again.');
}
