import { goTo } from '../../e2e/goTo.ts';
import { startApp } from '../../e2e/startApp.ts';
import { bookingSteps } from '../../e2e/steps/booking.ts';
import { type Bench, best, onPhone, type Result, settle, slowDown, timeToOpen } from '../measure.ts';

/** From "Continue" on the booking form's first page to its second. */
export async function measure({ browser, app, saved }: Bench): Promise<Result[]> {
  const nextPage = () =>
    onPhone(browser, async (page) => {
      const { choose, pickDay } = bookingSteps(page);
      await startApp(page, app.origin('app'), saved);
      await goTo(page, 'FormScreen', { formType: 'BookingAppointment', usertag: 'rvillare' });
      await choose('In-Person');
      await pickDay(2);
      await settle(page);
      await slowDown(page);
      return timeToOpen(page.getByRole('button', { name: 'Continue' }), 'Reason for Consultation');
    });
  const times = await best({ nextPage });
  return [
    { what: 'Open the next page of the booking form', measured: times.nextPage, budget: 100, limit: 120, unit: 'ms' },
  ];
}
