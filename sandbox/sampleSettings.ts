// Prints the settings of a phone's bundle, one NAME=VALUE a line: npm run --silent settings > .env
// With SANDBOX_DOMAIN they lead to the sandbox, else they are samples.
import { type HostName, originOf } from './hosts.ts';
import type { Sandbox } from './sandbox.ts';
import { createSettings } from './settings.ts';
import { exitWithMessage, wantedPort } from './start.ts';

const origin = (host: HostName) =>
  process.env.SANDBOX_DOMAIN ? originOf(host, wantedPort()) : `https://${host}.example.org`;

try {
  const settings = createSettings({ origin } as Sandbox);
  for (const [name, value] of Object.entries(settings)) console.log(`EXPO_PUBLIC_${name}=${JSON.stringify(value)}`);
} catch (failure) {
  exitWithMessage(failure);
}
