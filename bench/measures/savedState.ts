import { startApp } from '../../e2e/startApp.ts';
import { Sandbox } from '../../sandbox/sandbox.ts';
import { buildApp } from '../buildApp.ts';
import { type MeasureContext, measureShortestDurations, type Result, runInSlowPage } from '../measure.ts';

/** The global variable in which bench/pages/savedState.ts stores its results. */
type PageGlobals = { report: { restoreDuration: number; keysWrittenAfterChange: string[] } };

/**
 * Measures how long the app takes to restore the saved state of an account with many patient records. Also counts the
 * slices of the store that are saved when one slice changes.
 */
export async function measure({ browser, savedState }: MeasureContext): Promise<Result[]> {
  const sandbox = new Sandbox(buildApp('savedState', { entryFile: 'bench/pages/savedState.ts' }));
  await sandbox.start();
  let keysWrittenAfterChange: string[] = [];
  /** Opens the page, which restores the saved state and then changes one slice. */
  const measureRestore = () =>
    runInSlowPage(browser, async (page) => {
      await startApp(page, sandbox.getOrigin('app'), savedState);
      const report = await page.evaluate(() => (globalThis as unknown as PageGlobals).report);
      keysWrittenAfterChange = report.keysWrittenAfterChange;
      return report.restoreDuration;
    });
  const { restoreDuration } = await measureShortestDurations({ restoreDuration: measureRestore });
  await sandbox.stop();
  return [
    { description: 'Restore 100 patient records and 5,000 messages', value: restoreDuration, budget: 100, unit: 'ms' },
    {
      description: 'Slices of the store that are saved when one changes',
      value: keysWrittenAfterChange.length,
      budget: 1,
    },
  ];
}
