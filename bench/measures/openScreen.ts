import { startApp } from '../../e2e/startApp.ts';
import { type Bench, best, onSlowPhone, type Result, timeToOpen } from '../measure.ts';

/** From the press to the open screen, the first time, when its code has yet to run. */
export async function measure({ browser, app, empty, saved }: Bench): Promise<Result[]> {
  const times = await best({
    empty: () =>
      onSlowPhone(browser, async (page) => {
        await startApp(page, empty.origin('app'));
        return timeToOpen(page.getByText('Open a screen'), 'An empty screen');
      }),
    account: () =>
      onSlowPhone(browser, async (page) => {
        await startApp(page, app.origin('app'), saved);
        return timeToOpen(page.getByRole('button', { name: 'Settings' }), 'Profile Details');
      }),
  });
  return [
    { what: 'Open a screen of the empty app', measured: times.empty, budget: 100, unit: 'ms' },
    { what: 'Open the account', measured: times.account, budget: 100, unit: 'ms' },
  ];
}
