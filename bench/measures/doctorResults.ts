/*
 * Checks that the list of search results renders few cards at a time and still shows every doctor.
 * Each pass of the loop reads the names on the rendered cards, collects them in `shownDoctors` and
 * scrolls on. The set lives outside the page's callback, because its size gives the second result.
 */
import { goTo } from '../../e2e/goTo.ts';
import { createSignedInState, startApp } from '../../e2e/startApp.ts';
import { doctors } from '../../sandbox/samples/doctors.ts';
import { createSandboxClient, type MeasureContext, type Result, runInNewPage } from '../measure.ts';

/** Scrolls through the search results until all doctors have appeared, and counts the rendered cards. */
export async function measure({ browser, appSandbox }: MeasureContext): Promise<Result[]> {
  const account = await createSandboxClient(appSandbox).createAccount();
  const shownDoctors = new Set<string>();
  const maxCardCount = await runInNewPage(browser, async (page) => {
    await startApp(page, appSandbox.getOrigin('app'), createSignedInState(account));
    await goTo(page, 'Flow__NativeBooking/SearchResults');
    await page.getByText('We found').waitFor();
    // The wheel scrolls the element under the mouse.
    await page.mouse.move(180, 400);

    let highestCount = 0;
    const maxScrolls = 4 * doctors.length;
    // The limit ends the loop if a doctor never appears, so that the second result reports it: 3
    // missing names give 3.
    for (let scrolls = 0; shownDoctors.size < doctors.length && scrolls < maxScrolls; scrolls += 1) {
      const names = await page
        .locator('[role=group]:has([aria-label="Save doctor"])')
        .evaluateAll((cards) => cards.map((card) => card.getAttribute('aria-label') ?? ''));
      // Cards that stay rendered after a scroll are read again, and the set ignores their repeated
      // names.
      for (const name of names) shownDoctors.add(name);
      highestCount = Math.max(highestCount, names.length);
      await page.mouse.wheel(0, 600);
      await page.waitForTimeout(30);
    }
    return highestCount;
  });
  return [
    { description: `Rendered cards at a time, of ${doctors.length} doctors`, value: maxCardCount, budget: 40 },
    {
      description: 'Doctors that never appear while scrolling',
      value: doctors.length - shownDoctors.size,
      budget: 0,
    },
  ];
}
