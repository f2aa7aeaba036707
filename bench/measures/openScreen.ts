import type { Locator, Page } from 'playwright-core';

import { startApp } from '../../e2e/startApp.ts';
import type { Sandbox } from '../../sandbox/sandbox.ts';
import { type Bench, best, onPhone, type Result, settle, slowDown, timeToOpen } from '../measure.ts';

/** A screen's frame lets it in first and draws the content so many milliseconds later. */
const pause = 133;

/** From the press to the open screen, the first time, when its code has yet to run. */
export async function measure({ browser, app, empty, saved }: Bench): Promise<Result[]> {
  const opening =
    (sandbox: Sandbox, text: string, find: (page: Page) => Promise<Locator>, state?: Bench['saved']) => () =>
      onPhone(browser, async (page) => {
        await startApp(page, sandbox.origin('app'), state);
        const button = await find(page);
        await button.waitFor();
        await settle(page);
        await slowDown(page);
        return timeToOpen(button, text);
      });

  const tab = (name: string) => async (page: Page) => page.getByRole('tab', { name });
  const ownName = async (page: Page) => {
    await page.getByRole('tab', { name: 'Account' }).click();
    return page.getByRole('button', { name: 'Liza' });
  };

  const times = await best({
    empty: opening(empty, 'An empty screen', async (page) => page.getByRole('button', { name: 'Open a screen' })),
    doctorsTab: opening(app, 'My Providers', tab('Doctors'), saved),
    messagesTab: opening(app, 'All Messages', tab('Messages'), saved),
    accountTab: opening(app, 'My Wallet', tab('Account'), saved),
    frame: opening(app, 'Edit Profile', ownName, saved),
    content: opening(app, 'Profile Details', ownName, saved),
  });
  return [
    { what: 'Open a screen of the empty app', measured: times.empty, budget: 100, unit: 'ms' },
    { what: 'Open the Doctors tab', measured: times.doctorsTab, budget: 100, limit: 120, unit: 'ms' },
    { what: 'Open the Messages tab', measured: times.messagesTab, budget: 100, limit: 130, unit: 'ms' },
    { what: 'Open the Account tab', measured: times.accountTab, budget: 100, limit: 160, unit: 'ms' },
    { what: 'Open the account', measured: times.frame, budget: 100, unit: 'ms' },
    { what: 'Draw the account after its pause', measured: times.content - pause, budget: 100, unit: 'ms' },
  ];
}
