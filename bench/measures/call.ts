import type { Page } from 'playwright-core';

import { signedInTo, startApp } from '../../e2e/startApp.ts';
import { controlClient } from '../../sandbox/controlClient.ts';
import { type Bench, best, onPhone, type Result, settle, slowDown } from '../measure.ts';

/** The navigation queue waits so many milliseconds before it opens a screen. */
const queuePause = 300;

/** Counts the components that are drawn again outside the call's screen, as React tells its developer tools. */
const countDrawings = `globalThis.redrawn = 0;
globalThis.__REACT_DEVTOOLS_GLOBAL_HOOK__ = {
  supportsFiber: true,
  inject: () => 1,
  onCommitFiberRoot(_, root) {
    const walk = (fiber) => {
      for (; fiber; fiber = fiber.sibling) {
        if (fiber.memoizedProps?.route?.name === 'Flow__Calls/Conference') continue;
        const performedWork = fiber.flags & 1;
        if (performedWork) globalThis.redrawn += 1;
        if (fiber.child !== fiber.alternate?.child) walk(fiber.child);
      }
    };
    walk(root.current.child);
  },
};`;

export async function measure({ browser, app }: Bench): Promise<Result[]> {
  const control = controlClient((...call) => app.ask(...call));
  const atHome = async (page: Page) => {
    const account = await control.newAccount();
    await startApp(page, app.origin('app'), signedInTo(account));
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
    await page.addInitScript(countDrawings);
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
