import type { Locator } from 'playwright-core';

import { goTo } from '../../e2e/goTo.ts';
import { createSignedInState, startApp } from '../../e2e/startApp.ts';
import { type Bench, best, onPhone, type Result, settle, slowDown } from '../measure.ts';

/** The search waits so many milliseconds for the next key. */
const pause = 500;

/** From the end of that pause to the picture with the best of 1,634 cities. */
export async function measure({ browser, app, account }: Bench): Promise<Result[]> {
  const searched = await onPhone(browser, async (page) => {
    await startApp(page, app.origin('app'), createSignedInState(account));
    await goTo(page, 'Flow__Selectors/ItemSelector', { dataType: 'CitiesAndProvinces' });
    const field = page.getByPlaceholder('Search by city or by province');
    await field.focus();
    await settle(page);
    await slowDown(page);
    const search = async () => {
      await field.clear();
      await page.waitForTimeout(2 * pause);
      return timeToFind(field);
    };
    return (await best({ search })).search;
  });
  return [{ what: 'Filter 1,634 cities after the pause', measured: searched - pause, budget: 100, unit: 'ms' }];
}

const timeToFind = (field: Locator) =>
  field.evaluate(
    () =>
      new Promise<number>((resolve) => {
        const start = performance.now();
        document.execCommand('insertText', false, 'san jose');
        const look = () =>
          document.getElementById('root')?.textContent.includes('San Jose')
            ? setTimeout(() => resolve(performance.now() - start))
            : requestAnimationFrame(look);
        look();
      }),
  );
