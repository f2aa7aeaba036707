/*
 * Submits the same cancellation twice, once against a server error and once without. The request's
 * screen has to survive the failure, because the second attempt starts from it.
 */
import type { JourneyContext } from '../journey.ts';
import { createBookingSteps } from '../steps/booking.ts';

/** A patient cancels a consultation request. The app shows the cancellation only after the server has confirmed it. */
export default async function cancelRequest(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, takeScreenshot } = journey;
  const { press, choose, waitForText } = createBookingSteps(page);
  // `pressed: false` matches a filter that isn't selected yet. If the list is already open,
  // nothing matches and the click times out.
  const openList = (name: string) => page.getByRole('button', { name, exact: true, pressed: false }).click();
  // Doesn't check the outcome, because the two callers expect opposite ones.
  async function submitCancellation() {
    await press('Cancel Request');
    await choose('Doctor has not accepted my request');
    await press('CANCEL Consultation');
    await press(/^Yes$/i);
  }

  beginStep('The patient opens a pending request');
  await startSignedIn(await sandbox.createAccount());
  await page.getByRole('link', { name: 'View All' }).first().click();
  await openList('Consultations');
  await page.getByText('Pending Approval').first().click();
  await waitForText('Your Booking is Under Review');
  await takeScreenshot('1-request');

  beginStep('The server fails to cancel the request, and the app still shows it as pending');
  // The fault applies to the next matching request, so the second attempt gets through without any
  // clean-up.
  await sandbox.addFault({ path: '/api/appointments/cancel', status: 500 });
  await submitCancellation();
  await waitForText('Your Booking is Under Review');
  await takeScreenshot('2-not-cancelled');

  beginStep('The patient cancels the request again, and finds it in the list of declined requests');
  await submitCancellation();
  await waitForText('Successfully cancelled the appointment');
  await takeScreenshot('3-confirmed');
  await openList('Declined');
  // Without `exact`, the text would also match "Successfully cancelled the appointment", since
  // Playwright then ignores case and accepts parts of a text.
  await page.getByText('Cancelled', { exact: true }).first().click();
  await waitForText('Your consultation was cancelled');
  await takeScreenshot('4-cancelled');
}
