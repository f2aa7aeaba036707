import type { Page } from 'playwright-core';

import { createSignedInState, startApp } from '../../e2e/startApp.ts';
import { controlClient } from '../../sandbox/controlClient.ts';
import { countDrawings } from '../drawings.ts';
import { type Bench, best, onPhone, type Result, settle, slowDown } from '../measure.ts';

/** The navigation queue waits so many milliseconds before it opens a screen. */
const queuePause = 300;

export async function measure({ browser, app }: Bench): Promise<Result[]> {
  const control = controlClient((...call) => app.ask(...call));
  const atHome = async (page: Page) => {
    const account = await control.newAccount();
    await startApp(page, app.origin('app'), createSignedInState(account));
    await page.getByRole('heading', { name: 'Need a Doctor?' }).waitFor();
    await settle(page);
    return () => control.post(`/sessions/${account.records.own.token}`);
  };

  const { ringing } = await best({
    ringing: () =>
      onPhone(browser, async (page) => {
        const ring = await atHome(page);
        await slowDown(page);
        const shown = page.waitForFunction('document.body.textContent.includes("is calling...") && Date.now()');
        await page.waitForTimeout(200);
        const start = Date.now();
        await ring();
        return Number(await (await shown).jsonValue()) - start - queuePause;
      }),
  });

  const redrawn = await onPhone(browser, async (page) => {
    const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
    await page.context().grantPermissions(['camera', 'microphone']);
    await countDrawings(page, "fiber.memoizedProps?.route?.name === 'Flow__Calls/Conference'");
    await (await atHome(page))();
    await press('Answer');
    await press('Sound: automatic');
    await settle(page);
    if (!(await page.evaluate('redrawn'))) throw new Error('No drawing was seen at all.');
    await page.evaluate('redrawn = 0');
    await press('Mute');
    await press('Turn camera off');
    await page.waitForTimeout(3000);
    return page.evaluate<number>('redrawn');
  });

  return [
    { what: 'Show a ringing call, after the queue’s pause', measured: ringing, budget: 200, unit: 'ms' },
    { what: 'Components drawn outside a running call’s screen', measured: redrawn, budget: 0 },
  ];
}
