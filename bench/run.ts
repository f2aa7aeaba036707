// Measures every budget, or those of the named files: npm run bench -- start
import { openBrowser } from '../e2e/browser.ts';
import { endWith, namedFiles } from '../e2e/commandLine.ts';
import { Sandbox } from '../sandbox/sandbox.ts';
import { build } from './build.ts';
import { longStandingAccount } from './longStandingAccount.ts';
import type { Measure, Result } from './measure.ts';

const folder = new URL('measures/', import.meta.url);
const names = namedFiles('measure', folder);

const browser = await openBrowser().catch(endWith);
const app = new Sandbox();
const empty = new Sandbox(build('empty', { entry: 'bench/pages/emptyApp.tsx' }));
await app.start(0);
await empty.start(0);
const bench = { browser, app, empty, ...(await longStandingAccount(browser, app)) };

const results: Result[] = [];
// One after another, so that none slows another down.
for (const name of names) {
  const { measure } = (await import(new URL(`${name}.ts`, folder).href)) as { measure: Measure };
  results.push(...(await measure(bench)));
}
await browser.close();
await Promise.all([app.stop(), empty.stop()]);

const holds = ({ measured, budget }: Result) => measured <= budget;
const amount = (value: number, unit = '') => `${value.toFixed(unit === 'times' ? 2 : 0)} ${unit}`.trim();
console.table(
  Object.fromEntries(
    results.map((result) => [
      result.what,
      {
        Measured: amount(result.measured, result.unit),
        Budget: amount(result.budget, result.unit),
        Holds: holds(result) ? 'yes' : 'NO',
      },
    ]),
  ),
);
process.exit(results.every(holds) ? 0 : 1);
