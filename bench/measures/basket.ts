import type { Page } from 'playwright-core';

import { goTo } from '../../e2e/goTo.ts';
import { createSignedInState, startApp } from '../../e2e/startApp.ts';
import { medicines } from '../../sandbox/samples/medicines.ts';
import {
  appWithoutSpinnerSelector,
  createSandboxClient,
  type MeasureContext,
  measurePress,
  measureShortestDurations,
  type Result,
  runInNewPage,
  slowDownProcessor,
  waitForIdleNetwork,
} from '../measure.ts';

const basketSize = 60;

/** In milliseconds. The basket always shows its spinner for this time before the items. */
const minSpinnerDuration = 400;

export async function measure({ browser, appSandbox }: MeasureContext): Promise<Result[]> {
  const account = await createSandboxClient(appSandbox).createAccount();

  const runOnScreen = <Value>(route: string, task: (page: Page) => Promise<Value>) =>
    runInNewPage(browser, async (page) => {
      await startApp(page, appSandbox.getOrigin('app'), createSignedInState(account));
      await goTo(page, route);
      await waitForIdleNetwork(page);
      return task(page);
    });

  const itemURLs = medicines
    .filter(({ isRx }) => !isRx)
    .slice(0, basketSize)
    .map(({ profileid }) => `${appSandbox.getOrigin('api')}/api/medicine/basket/item/${profileid}`);
  const credential = `Access ${account.accesstoken}`;
  await runOnScreen('Pharmacy/Basket', (page) => addToBasket(page, itemURLs, credential));

  const durations = await measureShortestDurations({
    basket: () => runOnScreen('Pharmacy/PharmacyLanding', measureBasketOpening),
    quantity: () => runOnScreen('Pharmacy/Basket', measureQuantityChange),
  });
  const renderedItemCount = await runOnScreen('Pharmacy/Basket', countItemsAfterCheckout);

  const shownProducts = new Set<string>();
  const maxCardCount = await runOnScreen('Pharmacy/CatalogSearch', (page) => scrollCatalogue(page, shownProducts));

  return [
    {
      description: 'Show a new quantity after its button is pressed',
      value: durations.quantity,
      budget: 50,
      unit: 'ms',
    },
    {
      description: `Show a basket of ${basketSize} items, without the minimum spinner time`,
      value: durations.basket - minSpinnerDuration,
      budget: 200,
      failureThreshold: 240,
      unit: 'ms',
    },
    {
      description: `Rendered items of ${basketSize}, after a return from the checkout`,
      value: renderedItemCount,
      budget: 20,
    },
    {
      description: `Rendered cards at a time, of ${medicines.length} products`,
      value: maxCardCount,
      budget: 70,
    },
    {
      description: 'Products that never appear while scrolling',
      value: medicines.length - shownProducts.size,
      budget: 0,
    },
  ];
}

/**
 * Adds products to the basket. The page sends the requests, because only browsers can resolve the names of the
 * sandbox's hosts.
 */
const addToBasket = (page: Page, itemURLs: string[], credential: string) =>
  page.evaluate(
    async ({ urls, headers }) => {
      for (const url of urls) await fetch(url, { method: 'POST', headers, body: '{"quantity":1}' });
    },
    { urls: itemURLs, headers: { Authorization: credential, 'Content-Type': 'application/json' } },
  );

async function measureBasketOpening(page: Page): Promise<number> {
  await slowDownProcessor(page);
  const basketButton = page.getByRole('button', { name: `Basket, ${basketSize}` });
  return measurePress(basketButton, { text: 'Non-Prescription Items', selector: appWithoutSpinnerSelector });
}

async function measureQuantityChange(page: Page): Promise<number> {
  const plusButton = page.getByRole('button', { name: /^More / }).first();
  await plusButton.waitFor();
  await slowDownProcessor(page);
  return plusButton.evaluate(
    (button) =>
      new Promise<number>((resolve) => {
        const quantityField = button.previousElementSibling as HTMLInputElement;
        const previousQuantity = quantityField.value;
        const startTime = performance.now();
        const checkQuantity = () => {
          const hasChanged = quantityField.value !== previousQuantity;
          if (hasChanged) resolve(performance.now() - startTime);
          else requestAnimationFrame(checkQuantity);
        };
        (button as HTMLElement).click();
        requestAnimationFrame(checkQuantity);
      }),
  );
}

async function countItemsAfterCheckout(page: Page): Promise<number> {
  await page.getByRole('button', { name: 'Continue to Customer Information' }).click();
  await waitForIdleNetwork(page);
  await page.getByRole('button', { name: 'Back' }).click();
  await waitForIdleNetwork(page);
  return page.getByLabel(/^Quantity of/).count();
}

/**
 * Scrolls until all products have appeared, and adds their names to the set. Returns the highest number of product
 * cards that were on the page at once.
 */
async function scrollCatalogue(page: Page, shownProducts: Set<string>): Promise<number> {
  // The wheel scrolls the element under the mouse.
  await page.mouse.move(180, 400);
  let maxCardCount = 0;
  const maxScrolls = 4 * medicines.length;
  for (let scrolls = 0; shownProducts.size < medicines.length && scrolls < maxScrolls; scrolls += 1) {
    const visibleProductNames = await page
      .getByRole('group')
      .evaluateAll((cards) => cards.map((card) => card.getAttribute('aria-label') ?? ''));
    for (const name of visibleProductNames) shownProducts.add(name);
    maxCardCount = Math.max(maxCardCount, visibleProductNames.length);
    await page.mouse.wheel(0, 400);
    await page.waitForTimeout(100);
  }
  return maxCardCount;
}
