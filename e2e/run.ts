// Goes every journey, or those named, or a file from elsewhere: npm run e2e -- sign-in ../look.ts
import { mkdirSync, readdirSync, rmSync } from 'node:fs';
import { basename } from 'node:path';
import { pathToFileURL } from 'node:url';

import { openBrowser } from './browser.ts';
import { exitWithMessage, getRequestedFiles } from './commandLine.ts';
import { go, pictures, type Traveller } from './journey.ts';

const sideBySide = 4;

const folder = new URL('journeys/', import.meta.url);
const waiting = getRequestedFiles('journey', folder);
const total = waiting.length;
const doubtful: string[] = [];
const unsteady: string[] = [];

const browser = await openBrowser().catch(exitWithMessage);
mkdirSync(pictures, { recursive: true });
for (const file of readdirSync(pictures)) {
  if (waiting.some((name) => isPictureOf(name, file))) rmSync(`${pictures}${file}`);
}
await Promise.all(Array.from({ length: sideBySide }, travelOn));
// A journey can fail for a busy machine: of several, each that failed goes once more, alone.
for (const name of total > 1 ? doubtful : []) {
  if (await arrives(name)) unsteady.push(name);
}
await browser.close();

const failed = doubtful.length - unsteady.length;
for (const name of unsteady) console.log(`Unsteady: the journey ${name}`);
console.log(`Journeys: ${failed} failed, ${total - failed} passed, ${total} total`);
process.exit(failed ? 1 : 0);

async function travelOn(): Promise<void> {
  for (let name = waiting.shift(); name; name = waiting.shift()) {
    if (!(await arrives(name))) doubtful.push(name);
  }
}

async function arrives(name: string): Promise<boolean> {
  const start = Date.now();
  try {
    const file = name.endsWith('.ts') ? pathToFileURL(name) : new URL(`${name}.ts`, folder);
    const { travel } = (await import(file.href)) as { travel: Traveller };
    await go(basename(name, '.ts'), travel, browser);
    console.log(`ok      ${name} (${((Date.now() - start) / 1000).toFixed(1)} s)`);
    return true;
  } catch (failure) {
    console.log(`FAILED  ${name}\n${failure instanceof Error ? failure.stack : failure}`);
    return false;
  }
}

/** Pictures are numbered, which tells those of "account" from those of "account-deletion". */
function isPictureOf(journey: string, file: string): boolean {
  const start = `${basename(journey, '.ts')}-`;
  return file.startsWith(start) && /^(\d.*|failed)\.png$/.test(file.slice(start.length));
}
