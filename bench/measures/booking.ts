/*
 * Fills in the first page of the booking form, then times the press on "Continue" until "Reason
 * for Consultation" appears. Each call of `measureNextPage` repeats the whole path in a page of
 * its own, and `measureShortestDurations` reduces the runs to the one value that is reported.
 */
import { goTo } from '../../e2e/goTo.ts';
import { startApp } from '../../e2e/startApp.ts';
import { createBookingSteps } from '../../e2e/steps/booking.ts';
import {
  type MeasureContext,
  measurePress,
  measureShortestDurations,
  type Result,
  runInNewPage,
  slowDownProcessor,
  waitForIdleNetwork,
} from '../measure.ts';

/** Measures how long the second page of the booking form takes to open. */
export async function measure({ browser, appSandbox, savedState }: MeasureContext): Promise<Result[]> {
  const measureNextPage = () =>
    runInNewPage(browser, async (page) => {
      const { choose, pickDayFromToday } = createBookingSteps(page);
      await startApp(page, appSandbox.getOrigin('app'), savedState);
      await goTo(page, 'FormScreen', { formType: 'BookingAppointment', usertag: 'rvillare' });
      await choose('In-Person');
      await pickDayFromToday(2);
      await waitForIdleNetwork(page);
      // Slow down only now, so that starting the app and filling in the form don't take longer.
      await slowDownProcessor(page);
      return measurePress(page.getByRole('button', { name: 'Continue' }), { text: 'Reason for Consultation' });
    });
  const { nextPageDuration } = await measureShortestDurations({ nextPageDuration: measureNextPage });
  return [
    {
      description: 'Open the next page of the booking form',
      value: nextPageDuration,
      budget: 100,
      failureThreshold: 120,
      unit: 'ms',
    },
  ];
}
