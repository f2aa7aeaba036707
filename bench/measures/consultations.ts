import { startApp } from '../../e2e/startApp.ts';
import { type Bench, onPhone, type Result, settle, slowDown, timeToOpen } from '../measure.ts';

/** The screen shows its spinner for so many milliseconds after the record has come. */
const pause = 1000;

/** With 100 patient records: how much of their list is drawn, what a poll without news changes, and a card's screen. */
export async function measure({ browser, app, saved }: Bench): Promise<Result[]> {
  const results: Result[] = [];
  await onPhone(browser, async (page) => {
    await startApp(page, app.origin('app'), saved);
    await page.getByRole('tab', { name: 'Doctors' }).click();
    await page.getByRole('button', { name: 'Consultations', exact: true }).click();
    const cards = page.getByRole('button', { name: /Request Accepted/ });
    const note = page.getByText('Refreshing... this might take a while');
    await cards.first().waitFor();
    await settle(page);
    await note.waitFor({ state: 'detached', timeout: 60_000 });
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

    // The first is today's, which opens its queue.
    const card = cards.nth(1);
    await slowDown(page);
    const measured = (await timeToOpen(card, "Provider's Name")) - pause;
    results.push({ what: "Draw a consultation's screen after its pause", measured, budget: 100, unit: 'ms' });
    return measured;
  });
  return results;
}
