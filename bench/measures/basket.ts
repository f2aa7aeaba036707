import type { Page } from 'playwright-core';

import { goTo } from '../../e2e/goTo.ts';
import { createSignedInState, startApp } from '../../e2e/startApp.ts';
import { controlClient } from '../../sandbox/controlClient.ts';
import { medicines } from '../../sandbox/samples/medicines.ts';
import { type Bench, best, onPhone, type Result, settle, slowDown, timeToOpen, withoutSpinner } from '../measure.ts';

/** The basket's spinner turns for so many milliseconds. */
const pause = 400;

export async function measure({ browser, app }: Bench): Promise<Result[]> {
  const account = await controlClient((...call) => app.ask(...call)).newAccount();
  const on = (route: string, task: (page: Page) => Promise<number>) => () =>
    onPhone(browser, async (page) => {
      await startApp(page, app.origin('app'), createSignedInState(account));
      await goTo(page, route);
      await settle(page);
      return task(page);
    });

  const addresses = medicines
    .filter(({ isRx }) => !isRx)
    .slice(0, 60)
    .map(({ profileid }) => `${app.origin('api')}/api/medicine/basket/item/${profileid}`);
  const headers = { Authorization: `Access ${account.accesstoken}`, 'Content-Type': 'application/json' };
  // Only the browser finds the sandbox's hosts by their names.
  await on('Pharmacy/Basket', (page) =>
    page.evaluate(
      async ({ addresses, headers }) => {
        for (const address of addresses) await fetch(address, { method: 'POST', headers, body: '{"quantity":1}' });
        return addresses.length;
      },
      { addresses, headers },
    ),
  )();

  const times = await best({
    basket: on('Pharmacy/PharmacyLanding', async (page) => {
      await slowDown(page);
      return timeToOpen(page.getByRole('button', { name: 'Basket, 60' }), 'Non-Prescription Items', withoutSpinner);
    }),
    quantity: on('Pharmacy/Basket', timeToCount),
  });

  const lines = await on('Pharmacy/Basket', async (page) => {
    await page.getByRole('button', { name: 'Continue to Customer Information' }).click();
    await settle(page);
    await page.getByRole('button', { name: 'Back' }).click();
    await settle(page);
    return page.getByLabel(/^Quantity of/).count();
  })();

  const seen = new Set<string>();
  const cards = await on('Pharmacy/CatalogSearch', async (page) => {
    await page.mouse.move(180, 400);
    let most = 0;
    for (let turns = 0; seen.size < medicines.length && turns < 4 * medicines.length; turns += 1) {
      const names = await page
        .getByRole('group')
        .evaluateAll((all) => all.map((card) => card.getAttribute('aria-label') ?? ''));
      for (const name of names) seen.add(name);
      most = Math.max(most, names.length);
      await page.mouse.wheel(0, 400);
      await page.waitForTimeout(100);
    }
    return most;
  })();

  return [
    { what: 'Show a quantity after its press', measured: times.quantity, budget: 50, unit: 'ms' },
    {
      what: 'Draw a basket of 60 items after its pause',
      measured: times.basket - pause,
      budget: 200,
      limit: 240,
      unit: 'ms',
    },
    { what: 'Lines drawn of 60, back from the checkout', measured: lines, budget: 20 },
    { what: `Cards at a time, of ${medicines.length} products`, measured: cards, budget: 70 },
    { what: 'Products never shown on the way', measured: medicines.length - seen.size, budget: 0 },
  ];
}

async function timeToCount(page: Page): Promise<number> {
  const plus = page.getByRole('button', { name: /^More / }).first();
  await plus.waitFor();
  await slowDown(page);
  return plus.evaluate(
    (button) =>
      new Promise<number>((resolve) => {
        const field = button.previousElementSibling as HTMLInputElement;
        const [before, start] = [field.value, performance.now()];
        const look = () => (field.value === before ? requestAnimationFrame(look) : resolve(performance.now() - start));
        (button as HTMLElement).click();
        requestAnimationFrame(look);
      }),
  );
}
