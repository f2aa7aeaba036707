// Measures every budget, or those of the named files, and fails where a limit is exceeded: npm run bench -- start
import { pathToFileURL } from 'node:url';

import { openBrowser } from '../e2e/browser.ts';
import { exitWithMessage, getRequestedFiles } from '../e2e/commandLine.ts';
import { Sandbox } from '../sandbox/sandbox.ts';
import { build } from './build.ts';
import { longStandingAccount } from './longStandingAccount.ts';
import type { Measure } from './measure.ts';

const folder = new URL('measures/', import.meta.url);
const names = getRequestedFiles('measure', folder);

const browser = await openBrowser().catch(exitWithMessage);
const app = new Sandbox();
const empty = new Sandbox(build('empty', { entry: 'bench/pages/emptyApp.tsx' }));
await app.start(0);
await empty.start(0);
const bench = { browser, app, empty, ...(await longStandingAccount(browser, app)) };

const amount = (value?: number, unit = '') =>
  value === undefined ? '' : `${value.toFixed(unit === 'times' ? 2 : 0)} ${unit}`.trim();
const print = (what: string, ...figures: string[]) =>
  console.log(what.padEnd(64), ...figures.map((figure) => figure.padStart(11)));

print('', 'Measured', 'Budget', 'Limit', 'Holds');
let isWell = true;
// One after another, so that none slows another down.
for (const name of names) {
  const file = name.endsWith('.ts') ? pathToFileURL(name) : new URL(`${name}.ts`, folder);
  const { measure } = (await import(file.href)) as { measure: Measure };
  try {
    for (const { what, measured, budget, limit, unit } of await measure(bench)) {
      const isWithinLimit = measured <= (limit ?? budget);
      const holds = measured <= budget ? 'yes' : isWithinLimit ? 'not yet' : 'NO';
      print(what, ...[measured, budget, limit].map((value) => amount(value, unit)), holds);
      isWell &&= isWithinLimit;
    }
  } catch (failure) {
    console.error(`The measure "${name}" failed.`, failure);
    isWell = false;
    await Promise.all(browser.contexts().map((context) => context.close()));
  }
}
await browser.close();
await Promise.all([app.stop(), empty.stop()]);
process.exit(isWell ? 0 : 1);
