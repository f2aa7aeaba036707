/*
 * Takes one unpaid request from the list to its acceptance, and watches how the app learns of
 * changes made elsewhere. The sandbox creates the request for the account before the sign-in, and
 * its id is used later to accept it. The payment has to show up while the screen stays open,
 * whereas the acceptance has to show up after a visit to another screen.
 */
import type { JourneyContext } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';
import { payOnPage } from '../steps/payOnPage.ts';

/** A patient pays for a consultation request with a coupon, and sees the payment and later the clinic's acceptance. */
export default async function payForRequest(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, takeScreenshot } = journey;
  const { press, waitForText } = createBasicSteps(page);
  const account = await sandbox.createAccount();
  const { unpaid: request } = await sandbox.post<{ unpaid: { requestid: string } }>('/sample-consultations', account);

  beginStep('The patient opens the unpaid request');
  await startSignedIn(account);
  await page.getByRole('link', { name: 'View All' }).first().click();
  await waitForText('Payment Needed');
  await takeScreenshot('1-list');
  await press('Pay Now');
  await waitForText('Your Booking is For Payment');

  beginStep('The patient applies a coupon');
  await press('Add a Coupon or Gift Card?');
  await page.getByRole('radio', { name: 'Consultation Coupon' }).click();
  // The wait for the checked state makes sure that the choice has been registered before Escape
  // closes the dialog.
  await page.getByRole('radio', { name: 'Consultation Coupon', checked: true }).waitFor();
  await page.keyboard.press('Escape');
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  await takeScreenshot('2-coupon');

  beginStep('The patient pays, and the app shows the payment without a manual refresh');
  await payOnPage(page, () => press(/^GCash/), '₱450.00');
  // Without the exact match, a text such as 'Unpaid' would match as well, and the wait could end
  // too early.
  await page.getByText('Paid', { exact: true }).waitFor();
  await takeScreenshot('3-paid');

  beginStep('The clinic accepts the request, and the patient sees this after the return from another screen');
  await sandbox.post(`/appointments/${request.requestid}/accept`, { time: '09:30' });
  // The questions are opened just to leave the request and return to it, which is when the app
  // must show the acceptance.
  await press(/frequently asked questions/);
  await press('Back');
  await waitForText('All Set for Your Consultation');
  await takeScreenshot('4-accepted');
}
