// Prints the settings for a phone build, one NAME=VALUE per line: npm run --silent settings > .env
// If SANDBOX_DOMAIN is set, the URLs lead to the sandbox. Otherwise, they are examples.
import { getOrigin, type HostName } from './hosts.ts';
import type { Sandbox } from './sandbox.ts';
import { createSettings } from './settings.ts';
import { exitWithMessage, getPreferredPort } from './start.ts';

const getSampleOrigin = (host: HostName) =>
  process.env.SANDBOX_DOMAIN ? getOrigin(host, getPreferredPort()) : `https://${host}.example.org`;

try {
  const settings = createSettings({ getOrigin: getSampleOrigin } as Sandbox);
  for (const [name, value] of Object.entries(settings)) console.log(`EXPO_PUBLIC_${name}=${JSON.stringify(value)}`);
} catch (error) {
  exitWithMessage(error);
}
