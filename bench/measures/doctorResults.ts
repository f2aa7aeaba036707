import { goTo } from '../../e2e/goTo.ts';
import { createSignedInState, startApp } from '../../e2e/startApp.ts';
import { controlClient } from '../../sandbox/controlClient.ts';
import { doctors } from '../../sandbox/samples/doctors.ts';
import { type Bench, onPhone, type Result } from '../measure.ts';

/** Scrolls through the whole directory, page after page, and counts the cards that exist on the way. */
export async function measure({ browser, app }: Bench): Promise<Result[]> {
  const account = await controlClient((...call) => app.ask(...call)).newAccount();
  const seen = new Set<string>();
  const measured = await onPhone(browser, async (page) => {
    await startApp(page, app.origin('app'), createSignedInState(account));
    await goTo(page, 'Flow__NativeBooking/SearchResults');
    await page.getByText('We found').waitFor();
    await page.mouse.move(180, 400);

    let most = 0;
    for (let turns = 0; seen.size < doctors.length && turns < 4 * doctors.length; turns += 1) {
      const names = await page
        .locator('[role=group]:has([aria-label="Save doctor"])')
        .evaluateAll((cards) => cards.map((card) => card.getAttribute('aria-label') ?? ''));
      for (const name of names) seen.add(name);
      most = Math.max(most, names.length);
      await page.mouse.wheel(0, 600);
      await page.waitForTimeout(30);
    }
    return most;
  });
  return [
    { what: `Cards at a time, of ${doctors.length} results`, measured, budget: 40 },
    { what: 'Doctors never shown on the way', measured: doctors.length - seen.size, budget: 0 },
  ];
}
