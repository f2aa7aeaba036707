import type { Locator, Page } from 'playwright-core';

import { startApp } from '../../e2e/startApp.ts';
import { type Bench, best, onPhone, type Result, settle, slowDown, timeToOpen, withoutSpinner } from '../measure.ts';

/** The screen shows its spinner for so many milliseconds after the record has come. */
const pause = 1000;

/** With 100 patient records: how much of their list is drawn, what a poll without news changes, and a card's screen. */
export async function measure({ browser, app, saved }: Bench): Promise<Result[]> {
  async function openList(page: Page) {
    await startApp(page, app.origin('app'), saved);
    await page.getByRole('tab', { name: 'Doctors' }).click();
    await page.getByRole('button', { name: 'Consultations', exact: true }).click();
    const cards = page.getByRole('button', { name: /Request Accepted/ });
    const note = page.getByText('Refreshing... this might take a while');
    await cards.first().waitFor();
    await settle(page);
    await note.waitFor({ state: 'detached', timeout: 60_000 });
    return { cards, note };
  }

  const results: Result[] = [];
  await onPhone(browser, async (page) => {
    const { cards, note } = await openList(page);
    results.push({ what: 'Cards drawn of 100 appointments', measured: await cards.count(), budget: 15 });

    await cards.evaluateAll((drawn) => {
      const seen = Object.assign(globalThis, { changes: 0 });
      const observer = new MutationObserver((changes) => {
        seen.changes += changes.length;
      });
      const all = { subtree: true, childList: true, attributes: true, characterData: true };
      for (const card of drawn.slice(0, 3)) observer.observe(card.parentElement ?? card, all);
    });
    await note.waitFor({ timeout: 60_000 });
    await note.waitFor({ state: 'detached', timeout: 60_000 });
    results.push({
      what: 'Changes to them by a poll without news',
      measured: await page.evaluate<number>('changes'),
      budget: 0,
    });
    return 0;
  });

  const opening = (timeOf: (card: Locator, page: Page) => Promise<number>) => () =>
    onPhone(browser, async (page) => {
      const { cards } = await openList(page);
      await slowDown(page);
      // The first is today's, which opens its queue.
      return timeOf(cards.nth(1), page);
    });
  const { frame, content } = await best({
    frame: opening((card) => timeToOpen(card, '', '[aria-label="Close"]')),
    content: opening(async (card, page) => {
      await page.evaluate(() => performance.clearResourceTimings());
      return (await timeToOpen(card, "Provider's Name", withoutSpinner)) - pause - (await backEndTime(page));
    }),
  });
  return [
    ...results,
    { what: "Open a consultation's screen", measured: frame, budget: 100, unit: 'ms' },
    { what: 'Draw it after its pause and the back end', measured: content, budget: 100, limit: 155, unit: 'ms' },
  ];
}

/** How long the record was on its way. */
const backEndTime = (page: Page) =>
  page.evaluate(
    () =>
      performance.getEntriesByType('resource').find(({ name }) => name.includes('/api/appointments/apprequest/'))
        ?.duration ?? 0,
  );
