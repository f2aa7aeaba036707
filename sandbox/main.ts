import { existsSync } from 'node:fs';

import { everythingOn, featuredVideos, onDemandTiles } from './features/flags.ts';
import { samplePatient } from './features/samplePatients/samplePatients.ts';
import { Sandbox } from './sandbox.ts';

const firstPort = 4100;

const { PORT, WEB_BUILD } = process.env;

try {
  if (WEB_BUILD && !existsSync(`${WEB_BUILD}/index.html`)) {
    throw new Error(`The setting WEB_BUILD names no built app: "${WEB_BUILD}".`);
  }
  const sandbox = await start(PORT);
  await sandbox.ask(
    'POST',
    '/flags',
    JSON.stringify({ ...everythingOn, ...featuredVideos(sandbox), ...onDemandTiles(sandbox) }),
  );
  console.log(`Tessaline runs at ${sandbox.origin('app')}`);
  console.log(`Sign in with ${samplePatient.mobilenumber}; the code is ${samplePatient.code}.`);
  console.log(`Play the other side at ${sandbox.origin('app')}/control`);
} catch (failure) {
  console.error(failure instanceof Error ? failure.message : failure);
  process.exit(1);
}

/** On the wanted port or not at all; where none is wanted, on the next one that nobody uses. */
async function start(wanted: string | undefined, port = wanted ? portOf(wanted) : firstPort): Promise<Sandbox> {
  const sandbox = new Sandbox();
  try {
    await sandbox.start(port);
    return sandbox;
  } catch (failure) {
    if ((failure as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw failure;
    if (wanted) throw new Error(`The setting PORT names a port that is in use: ${port}.`);
    return start(wanted, port + 1);
  }
}

function portOf(text: string): number {
  const port = Number(text);
  if (Number.isInteger(port) && port >= 0 && port <= 65535) return port;
  throw new Error(`The setting PORT is no port number: "${text}".`);
}
