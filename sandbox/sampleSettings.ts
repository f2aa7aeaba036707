// Prints the settings of a phone's bundle, with samples, one NAME=VALUE a line: npm run --silent settings > .env
import type { Sandbox } from './sandbox.ts';
import { settingsFor } from './settings.ts';

const samples = settingsFor({ origin: (host) => `https://${host}.example.org` } as Sandbox);
for (const [name, value] of Object.entries(samples)) console.log(`EXPO_PUBLIC_${name}=${JSON.stringify(value)}`);
