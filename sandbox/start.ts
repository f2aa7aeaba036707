import { getDefaultFlags } from './features/flags.ts';
import { samplePatient } from './features/samplePatients/samplePatients.ts';
import { Sandbox } from './sandbox.ts';

const firstPort = 4100;

/** Starts a sandbox for people, with every feature on: on the port of the setting PORT, else on the next free one. */
export async function startSandbox(): Promise<Sandbox> {
  const sandbox = await listen(process.env.PORT, wantedPort());
  await sandbox.ask('POST', '/flags', JSON.stringify(getDefaultFlags(sandbox)));
  return sandbox;
}

export function printAddresses(sandbox: Sandbox): void {
  console.log(`Sign in with ${samplePatient.mobilenumber}; the code is ${samplePatient.code}.`);
  console.log(`Play the other side at ${sandbox.origin('app')}/control`);
}

/** Whoever started it needs the sentence, not the stack. */
export function exitWithMessage(failure: unknown): never {
  console.error(failure instanceof Error ? failure.message : failure);
  process.exit(1);
}

async function listen(wanted: string | undefined, port: number): Promise<Sandbox> {
  const sandbox = new Sandbox();
  try {
    await sandbox.start(port);
    return sandbox;
  } catch (failure) {
    if ((failure as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw failure;
    if (wanted) throw new Error(`The setting PORT names a port that is in use: ${port}.`);
    return listen(wanted, port + 1);
  }
}

export function wantedPort(): number {
  const { PORT } = process.env;
  const port = PORT ? Number(PORT) : firstPort;
  if (Number.isInteger(port) && port >= 0 && port <= 65535) return port;
  throw new Error(`The setting PORT is no port number: "${PORT}".`);
}
