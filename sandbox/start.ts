import { getDefaultFlags } from './features/flags.ts';
import { samplePatient } from './features/samplePatients/samplePatients.ts';
import { Sandbox } from './sandbox.ts';

const defaultPort = 4100;

/** Starts a sandbox for development, with all feature flags on. */
export async function startSandbox(): Promise<Sandbox> {
  const sandbox = await startOnFreePort(getPreferredPort());
  await sandbox.sendControlRequest('POST', '/flags', JSON.stringify(getDefaultFlags(sandbox)));
  return sandbox;
}

export function printURLs(sandbox: Sandbox): void {
  console.log(`Sign in with the mobile number ${samplePatient.mobilenumber} and the code ${samplePatient.code}.`);
  console.log(`Control panel (act as the doctor, the pharmacy and so on): ${sandbox.getOrigin('app')}/control`);
}

/** Prints only the message of an error, because its stack trace doesn't help the user of a command. */
export function exitWithMessage(error: unknown): never {
  console.error(error instanceof Error ? error.message : error);
  process.exit(1);
}

/** Starts a sandbox on this port. If the port is in use, tries the next one, unless PORT is set. */
async function startOnFreePort(port: number): Promise<Sandbox> {
  const sandbox = new Sandbox();
  try {
    await sandbox.start(port);
    return sandbox;
  } catch (error) {
    const isPortInUse = (error as NodeJS.ErrnoException).code === 'EADDRINUSE';
    if (!isPortInUse) throw error;
    if (process.env.PORT) throw new Error(`The port ${port} in the setting PORT is already in use.`);
    return startOnFreePort(port + 1);
  }
}

export function getPreferredPort(): number {
  const { PORT } = process.env;
  const port = PORT ? Number(PORT) : defaultPort;
  const isValid = Number.isInteger(port) && port >= 0 && port <= 65535;
  if (!isValid) throw new Error(`The setting PORT is not a port number: "${PORT}".`);
  return port;
}
