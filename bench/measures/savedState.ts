import { startApp } from '../../e2e/startApp.ts';
import { Sandbox } from '../../sandbox/sandbox.ts';
import { build } from '../build.ts';
import { type Bench, best, onSlowPhone, type Result } from '../measure.ts';

/** How the page tells what it did. */
type Reporting = { report: { restoredIn: number; written: string[] } };

/** The store alone, with all that a long-standing account has saved. */
export async function measure({ browser, saved }: Bench): Promise<Result[]> {
  const sandbox = new Sandbox(build('savedState', { entry: 'bench/pages/savedState.ts' }));
  await sandbox.start(0);
  let written: string[] = [];
  const { restored } = await best({
    restored: () =>
      onSlowPhone(browser, async (page) => {
        await startApp(page, sandbox.origin('app'), saved);
        const { restoredIn, ...report } = await page.evaluate(() => (globalThis as unknown as Reporting).report);
        written = report.written;
        return restoredIn;
      }),
  });
  await sandbox.stop();
  return [
    { what: 'Restore 100 records and 5,000 messages', measured: restored, budget: 100, unit: 'ms' },
    { what: 'Slices written when one changes', measured: written.length, budget: 1 },
  ];
}
