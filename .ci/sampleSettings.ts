// Prints settings for a phone's bundle that nobody will run, one NAME=VALUE a line.
import type { Sandbox } from '../sandbox/sandbox.ts';
import { settingsFor } from '../sandbox/settings.ts';

const samples = settingsFor({ origin: (host) => `https://${host}.example.org` } as Sandbox);
for (const [name, value] of Object.entries(samples)) console.log(`EXPO_PUBLIC_${name}=${value}`);
