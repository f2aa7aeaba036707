// Goes every journey, or those named, or a file from elsewhere: npm run e2e -- sign-in ../look.ts
import { mkdirSync, readdirSync, rmSync } from 'node:fs';
import { basename } from 'node:path';
import { pathToFileURL } from 'node:url';

import { openBrowser } from './browser.ts';
import { endWith, namedFiles } from './commandLine.ts';
import { go, pictures, type Traveller } from './journey.ts';

const sideBySide = 4;

const folder = new URL('journeys/', import.meta.url);
const waiting = namedFiles('journey', folder);
const total = waiting.length;
let failed = 0;

const browser = await openBrowser().catch(endWith);
mkdirSync(pictures, { recursive: true });
for (const file of readdirSync(pictures)) {
  if (waiting.some((name) => isPictureOf(name, file))) rmSync(`${pictures}${file}`);
}
await Promise.all(Array.from({ length: sideBySide }, travelOn));
await browser.close();

console.log(`Journeys: ${failed} failed, ${total - failed} passed, ${total} total`);
process.exit(failed ? 1 : 0);

async function travelOn(): Promise<void> {
  for (let name = waiting.shift(); name; name = waiting.shift()) {
    const start = Date.now();
    try {
      const file = name.endsWith('.ts') ? pathToFileURL(name) : new URL(`${name}.ts`, folder);
      const { travel } = (await import(file.href)) as { travel: Traveller };
      await go(basename(name, '.ts'), travel, browser);
      console.log(`ok      ${name} (${((Date.now() - start) / 1000).toFixed(1)} s)`);
    } catch (failure) {
      failed += 1;
      console.log(`FAILED  ${name}\n${failure instanceof Error ? failure.stack : failure}`);
    }
  }
}

/** Pictures are numbered, which tells those of "account" from those of "account-deletion". */
function isPictureOf(journey: string, file: string): boolean {
  const start = `${basename(journey, '.ts')}-`;
  return file.startsWith(start) && /^(\d.*|failed)\.png$/.test(file.slice(start.length));
}
