import type { Locator } from 'playwright-core';

import { goTo } from '../../e2e/goTo.ts';
import { createSignedInState, startApp } from '../../e2e/startApp.ts';
import {
  type MeasureContext,
  measureShortestDurations,
  type Result,
  runInNewPage,
  slowDownProcessor,
  waitForIdleNetwork,
} from '../measure.ts';

/** In milliseconds. The search starts when the patient has not typed for this time. */
const searchDebounce = 500;

export async function measure({ browser, appSandbox, account }: MeasureContext): Promise<Result[]> {
  const searchDuration = await runInNewPage(browser, async (page) => {
    await startApp(page, appSandbox.getOrigin('app'), createSignedInState(account));
    await goTo(page, 'Flow__Selectors/ItemSelector', { dataType: 'CitiesAndProvinces' });
    const searchField = page.getByPlaceholder('Search by city or by province');
    await searchField.focus();
    await waitForIdleNetwork(page);
    await slowDownProcessor(page);
    const measureNewSearch = async () => {
      await searchField.clear();
      await page.waitForTimeout(2 * searchDebounce);
      return measureSearch(searchField);
    };
    const durations = await measureShortestDurations({ search: measureNewSearch });
    return durations.search;
  });
  return [
    {
      description: 'Find a city among 1,634, without the delay of the search',
      value: searchDuration - searchDebounce,
      budget: 100,
      unit: 'ms',
    },
  ];
}

/** Types a city's name. Returns the milliseconds until the city is visible. */
const measureSearch = (searchField: Locator) =>
  searchField.evaluate(
    () =>
      new Promise<number>((resolve) => {
        const startTime = performance.now();
        document.execCommand('insertText', false, 'san jose');
        const checkCities = () => {
          const isCityRendered = document.getElementById('root')?.textContent.includes('San Jose');
          // The browser paints the cities before this timer ends, so the duration includes the painting.
          if (isCityRendered) setTimeout(() => resolve(performance.now() - startTime));
          else requestAnimationFrame(checkCities);
        };
        checkCities();
      }),
  );
