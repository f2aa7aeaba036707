// Goes every journey, or those named: npm run e2e -- start
import { mkdirSync, readdirSync, rmSync } from 'node:fs';

import { openBrowser } from './browser.ts';
import { go, pictures, type Traveller } from './journey.ts';

const sideBySide = 4;

const folder = new URL('journeys/', import.meta.url);
const known = readdirSync(folder).map((file) => file.replace('.ts', ''));
const wanted = process.argv.slice(2);
const unknown = wanted.find((name) => !known.includes(name));
if (unknown) end(new Error(`There is no journey "${unknown}". There are: ${known.join(', ')}.`));

const waiting = wanted.length ? wanted : known;
const total = waiting.length;
let failed = 0;

const browser = await Promise.resolve().then(openBrowser).catch(end);
rmSync(pictures, { recursive: true, force: true });
mkdirSync(pictures);
await Promise.all(Array.from({ length: sideBySide }, travelOn));
await browser.close();

console.log(`Journeys: ${failed} failed, ${total - failed} passed, ${total} total`);
process.exit(failed ? 1 : 0);

/** Whoever named something wrong needs the sentence, not the stack. */
function end({ message }: Error): never {
  console.error(message);
  process.exit(1);
}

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
