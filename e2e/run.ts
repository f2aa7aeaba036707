// Goes every journey, or those named: npm run e2e -- start
import { mkdirSync, rmSync } from 'node:fs';

import { openBrowser } from './browser.ts';
import { endWith, namedFiles } from './commandLine.ts';
import { go, pictures, type Traveller } from './journey.ts';

const sideBySide = 4;

const folder = new URL('journeys/', import.meta.url);
const waiting = namedFiles('journey', folder);
const total = waiting.length;
let failed = 0;

const browser = await openBrowser().catch(endWith);
rmSync(pictures, { recursive: true, force: true });
mkdirSync(pictures);
await Promise.all(Array.from({ length: sideBySide }, travelOn));
await browser.close();

console.log(`Journeys: ${failed} failed, ${total - failed} passed, ${total} total`);
process.exit(failed ? 1 : 0);

async function travelOn(): Promise<void> {
  for (let name = waiting.shift(); name; name = waiting.shift()) {
    const start = Date.now();
    try {
      const { travel } = (await import(new URL(`${name}.ts`, folder).href)) as { travel: Traveller };
      await go(name, travel, browser);
      console.log(`ok      ${name} (${((Date.now() - start) / 1000).toFixed(1)} s)`);
    } catch (failure) {
      failed += 1;
      console.log(`FAILED  ${name}\n${failure instanceof Error ? failure.stack : failure}`);
    }
  }
}
