import { type Bench, best, openSlowPhone, type Result, timeToOpen } from '../measure.ts';

/** What the packages alone take to open a screen; what a feature adds is measured in a file of its own. */
export async function measure({ browser, empty }: Bench): Promise<Result[]> {
  const measured = await best(async () => {
    const page = await openSlowPhone(browser);
    await page.goto(empty.origin('app'));
    const time = await timeToOpen(page.getByText('Open a screen'), 'An empty screen');
    await page.context().close();
    return time;
  });
  return [{ what: 'Open an empty screen', measured, budget: 100, unit: 'ms' }];
}
