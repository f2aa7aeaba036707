import { goTo } from '../../e2e/goTo.ts';
import { startApp } from '../../e2e/startApp.ts';
import { labSteps } from '../../e2e/steps/labs.ts';
import { type Bench, best, onPhone, type Result, settle, slowDown, timeToOpen } from '../measure.ts';

/** From "Continue" to the express booking's second and third step, and what ticking the terms costs. */
export async function measure({ browser, app, saved }: Bench): Promise<Result[]> {
  const pricings = () => app.calls.to('/api/diagnostics/account/calculateprice').length;
  let askedAgain = 0;

  const opening = (step: 2 | 3) => () =>
    onPhone(browser, async (page) => {
      const { press, choose, fill, sees, pickTests, pickBirthday, ready, fillExpressBooking } = labSteps(page);
      await startApp(page, app.origin('app'), saved);
      await goTo(page, 'services/hpexpress/index');
      await fill('First Name', 'Mia');
      await fill('Last Name', 'Santos');
      await pickBirthday(/Date of Birth/, 5);
      await choose('Female');
      await pickTests(/Uric Acid/);
      await ready('Continue');
      if (step === 3) {
        await press('Continue');
        await fillExpressBooking();
        await ready('Continue');
      }
      await settle(page);
      await slowDown(page);
      const next = page.getByRole('button', { name: 'Continue' });
      const time = await timeToOpen(next, step === 2 ? 'Booking Details' : 'Branch Details');
      if (step === 2) return time;

      await sees('SC/PWD Discount');
      const before = pricings();
      await page.getByRole('checkbox').click();
      await settle(page);
      askedAgain = Math.max(askedAgain, pricings() - before);
      return time;
    });

  const times = await best({ second: opening(2), third: opening(3) });
  return [
    {
      what: 'Open the second step of the express booking',
      measured: times.second,
      budget: 100,
      limit: 120,
      unit: 'ms',
    },
    { what: 'Open its summary', measured: times.third, budget: 100, limit: 120, unit: 'ms' },
    { what: 'Prices asked for again on ticking its terms', measured: askedAgain, budget: 0 },
  ];
}
