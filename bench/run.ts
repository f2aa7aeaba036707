// Measures how fast the app is. Fails if a value is too high. To run only some of the files in "measures", name them:
// npm run bench -- start
import { pathToFileURL } from 'node:url';

import { openBrowser } from '../e2e/browser.ts';
import { exitWithMessage, getRequestedNames } from '../e2e/commandLine.ts';
import { Sandbox } from '../sandbox/sandbox.ts';
import { buildApp } from './buildApp.ts';
import { createLongStandingAccount } from './longStandingAccount.ts';
import type { Measure, Result } from './measure.ts';

const folder = new URL('measures/', import.meta.url);
const measureNames = getRequestedNames('measure', folder);

const browser = await openBrowser().catch(exitWithMessage);
const appSandbox = new Sandbox();
const emptyAppSandbox = new Sandbox(buildApp('empty', { entryFile: 'bench/pages/emptyApp.tsx' }));
await appSandbox.start();
await emptyAppSandbox.start();
const longStandingAccount = await createLongStandingAccount(browser, appSandbox);
const context = { browser, appSandbox, emptyAppSandbox, ...longStandingAccount };

console.log('Each value should be within its budget. If it has a limit, it only fails above the limit.\n');
printRow('', ['Value', 'Budget', 'Limit', 'Result']);
let hasFailed = false;
// Run the measures one after the other, because parallel measures would slow each other down.
for (const measureName of measureNames) {
  const measure = await loadMeasure(measureName);
  try {
    const results = await measure(context);
    results.forEach(printResult);
    hasFailed ||= !results.every(isWithinLimit);
  } catch (error) {
    console.error(`The measure "${measureName}" could not finish:`, error);
    hasFailed = true;
    await Promise.all(browser.contexts().map((browserContext) => browserContext.close()));
  }
}
await browser.close();
await Promise.all([appSandbox.stop(), emptyAppSandbox.stop()]);
process.exit(hasFailed ? 1 : 0);

/** Loads a file from the folder "measures" by its name, or any other file by its path. */
async function loadMeasure(nameOrPath: string): Promise<Measure> {
  const isPath = nameOrPath.endsWith('.ts');
  const url = isPath ? pathToFileURL(nameOrPath) : new URL(`${nameOrPath}.ts`, folder);
  const { measure } = await import(url.href);
  return measure;
}

function isWithinLimit({ value, budget, failureThreshold = budget }: Result): boolean {
  return value <= failureThreshold;
}

function printResult(result: Result) {
  const { description, value, budget, failureThreshold, unit } = result;
  const numbers = [value, budget, failureThreshold].map((number) => formatNumber(number, unit));
  printRow(description, [...numbers, getVerdict(result)]);
}

function getVerdict(result: Result): string {
  if (result.value <= result.budget) return 'ok';
  return isWithinLimit(result) ? 'over budget' : 'FAILED';
}

function formatNumber(number: number | undefined, unit: Result['unit']): string {
  if (number === undefined) return '';
  if (unit === 'times') return `${number.toFixed(2)} times`;
  return `${number.toFixed(0)} ${unit ?? ''}`.trim();
}

function printRow(description: string, columns: string[]) {
  console.log(description.padEnd(64), ...columns.map((column) => column.padStart(11)));
}
