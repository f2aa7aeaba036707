import type { Page } from 'playwright-core';

import { createPDF } from '../../e2e/createPDF.ts';
import { goTo } from '../../e2e/goTo.ts';
import { createSignedInState, startApp } from '../../e2e/startApp.ts';
import { controlClient } from '../../sandbox/controlClient.ts';
import { type Bench, best, onPhone, type Result, settle, slowDown, timeToOpen } from '../measure.ts';

const headers = { 'access-control-allow-origin': '*' };

/** A thousand files in My Files, and fifty pages in a PDF. */
export async function measure({ browser, app }: Bench): Promise<Result[]> {
  const account = await controlClient((...call) => app.ask(...call)).newAccount();
  const { token } = account.records.own;
  const all = Array.from({ length: 1000 }, (_, index) => ({
    uploadid: `file${index}.pdf`,
    pagetype: index % 3 ? 'prescription' : 'labtest',
    received: new Date(Date.UTC(2026, 0, 1, index)).toISOString(),
  }));

  let cards = 0;
  const { open } = await best({
    open: () =>
      onPhone(browser, async (page) => {
        // The back end would put its own few in their place.
        await page.route('**/messages/session/files*', (route) => route.abort());
        await startApp(page, app.origin('app'), {
          ...createSignedInState(account),
          Files: { session: { [token]: { all } } },
        });
        await page.getByRole('tab', { name: 'Account' }).click();
        const button = page.getByRole('button', { name: 'All Files' });
        await button.waitFor();
        await settle(page);
        await slowDown(page);
        const time = await timeToOpen(button, 'Sent on');
        // A count is the same at each try, and scrolling takes long on a slow processor.
        cards ||= await mostWhileScrolling(page, () => page.getByText('Sent on').count());
        return time;
      }),
  });

  const pages = await onPhone(browser, async (page) => {
    const url = `${app.origin('files')}/long.pdf`;
    await page.route(url, (route) => route.fulfill({ body: createPDF(50), headers }));
    await startApp(page, app.origin('app'), createSignedInState(account));
    await goTo(page, 'Flow__Viewers/PDFViewer', { url });
    await page.getByRole('img', { name: 'Page 1', exact: true }).waitFor();
    const most = await mostWhileScrolling(page, () => page.locator('canvas').count());
    await page.getByRole('img', { name: 'Page 50' }).waitFor();
    return most;
  });

  return [
    { what: 'Open My Files with 1,000 files', measured: open, budget: 200, unit: 'ms' },
    { what: 'File cards at a time, of 1,000', measured: cards, budget: 40 },
    { what: 'Pages drawn at a time, of 50', measured: pages, budget: 4 },
  ];
}

async function mostWhileScrolling(page: Page, count: () => Promise<number>): Promise<number> {
  let most = 0;
  await page.mouse.move(180, 400);
  for (let turns = 0; turns < 50; turns += 1) {
    await page.mouse.wheel(0, 600);
    await page.waitForTimeout(50);
    most = Math.max(most, await count());
  }
  return most;
}
