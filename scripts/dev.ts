// Runs the app from its sources beside a sandbox: a saved change shows at once, and what was typed stays.
import { watch } from 'node:fs';
import { Worker } from 'node:worker_threads';

import { exitWithMessage, printAddresses, startSandbox } from '../sandbox/start.ts';
import { startBundler } from './bundler.ts';

const sandbox = await startSandbox().catch(exitWithMessage);
printAddresses(sandbox);
startBundler(sandbox, '--web');

let stop: () => Promise<unknown> = () => sandbox.stop();
let restart: NodeJS.Timeout | undefined;
watch('sandbox', { recursive: true }, () => {
  clearTimeout(restart);
  restart = setTimeout(startAnew, 200);
});

/** Only a new thread reads the changed files. */
async function startAnew() {
  await stop();
  const env = { ...process.env, PORT: `${sandbox.port}` };
  const thread = new Worker('./sandbox/main.ts', { env, stdout: true });
  thread.once('error', console.error);
  stop = () => thread.terminate();
  console.log('The sandbox has changed, and starts anew: sign in again.');
}
