import { Sandbox } from './sandbox.ts';

const wanted = process.env.PORT ?? '4100';
const port = Number(wanted);
if (!Number.isInteger(port) || port < 0 || port > 65535) {
  console.error(`The setting PORT is no port number: "${wanted}".`);
  process.exit(1);
}

const sandbox = await startOnFreePort(port);
console.log(`Tessaline runs at ${sandbox.origin('app')}`);

/** The wanted port, or the next one that nobody uses. */
async function startOnFreePort(port: number): Promise<Sandbox> {
  const sandbox = new Sandbox();
  try {
    await sandbox.start(port);
    return sandbox;
  } catch (failure) {
    if ((failure as NodeJS.ErrnoException).code !== 'EADDRINUSE' || process.env.PORT) throw failure;
    return startOnFreePort(port + 1);
  }
}
