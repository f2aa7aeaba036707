// Runs the end-to-end tests, which are called journeys. To run only some of them, add their names or the paths of other
// files: npm run e2e -- sign-in ../mine.ts
import { mkdirSync, readdirSync, rmSync } from 'node:fs';
import { basename } from 'node:path';
import { pathToFileURL } from 'node:url';

import { openBrowser } from './browser.ts';
import { exitWithMessage, getRequestedNames } from './commandLine.ts';
import { type JourneySteps, runJourney, screenshotFolder } from './journey.ts';

const parallelJourneyCount = 4;

const journeyFolder = new URL('journeys/', import.meta.url);
const journeyNames = getRequestedNames('journey', journeyFolder);
const waitingNames = [...journeyNames];
const failedNames: string[] = [];
const flakyNames: string[] = [];

const browser = await openBrowser().catch(exitWithMessage);
deleteOldScreenshots();
await Promise.all(Array.from({ length: parallelJourneyCount }, runWaitingJourneys));

// On a busy machine, a journey can time out. So run each failed journey again, one at a time.
if (failedNames.length && journeyNames.length > 1) {
  console.log(`\nRunning the failed journeys again, one at a time: ${failedNames.join(', ')}`);
  for (const name of failedNames) {
    const hasPassed = await runAndReport(name);
    if (hasPassed) flakyNames.push(name);
  }
}
await browser.close();

const failedCount = failedNames.length - flakyNames.length;
const passedCount = journeyNames.length - failedCount;
for (const name of flakyNames) console.log(`Flaky: the journey ${name}`);
console.log(`Journeys: ${failedCount} failed, ${passedCount} passed, ${journeyNames.length} total`);
process.exit(failedCount ? 1 : 0);

function deleteOldScreenshots(): void {
  mkdirSync(screenshotFolder, { recursive: true });
  for (const file of readdirSync(screenshotFolder)) {
    if (journeyNames.some((name) => isScreenshotOf(name, file))) rmSync(`${screenshotFolder}${file}`);
  }
}

/**
 * A screenshot's file name is the name of the journey and a number, such as "basket-1.png". So "basket-chat-1.png"
 * doesn't belong to the journey "basket".
 */
function isScreenshotOf(journeyName: string, file: string): boolean {
  const prefix = `${basename(journeyName, '.ts')}-`;
  return file.startsWith(prefix) && /^(\d.*|failed)\.png$/.test(file.slice(prefix.length));
}

async function runWaitingJourneys(): Promise<void> {
  for (let name = waitingNames.shift(); name; name = waitingNames.shift()) {
    const hasPassed = await runAndReport(name);
    if (!hasPassed) failedNames.push(name);
  }
}

/** Runs a journey, prints the result, and returns whether the journey has passed. */
async function runAndReport(nameOrPath: string): Promise<boolean> {
  const startTime = Date.now();
  try {
    const isPath = nameOrPath.endsWith('.ts');
    const fileURL = isPath ? pathToFileURL(nameOrPath) : new URL(`${nameOrPath}.ts`, journeyFolder);
    const { default: runSteps } = (await import(fileURL.href)) as { default?: JourneySteps };
    if (!runSteps) throw new Error(`${nameOrPath} must export its journey with "export default".`);
    await runJourney(basename(nameOrPath, '.ts'), runSteps, browser);
    const seconds = (Date.now() - startTime) / 1000;
    console.log(`ok      ${nameOrPath} (${seconds.toFixed(1)} s)`);
    return true;
  } catch (error) {
    console.log(`FAILED  ${nameOrPath}\n${describeError(error)}\n`);
    return false;
  }
}

/** Returns the messages of an error and of its causes. Only the innermost cause is printed with its stack. */
function describeError(error: unknown): string {
  if (!(error instanceof Error)) return String(error);
  if (error.cause) return `${error.message}\n${describeError(error.cause)}`;
  const stackLines = (error.stack ?? error.message).split('\n');
  return stackLines.filter((line) => !/e2e\/run\.ts|node:internal|at async Promise\.all/.test(line)).join('\n');
}
