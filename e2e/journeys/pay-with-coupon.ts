/*
 * Clears an open request, books a new consultation for the daughter and pays for it. The steps
 * depend on each other: the request's id is caught during the sign-in, and the clinic must decline
 * that request before the booking starts. The reduced price isn't calculated here; the total is
 * read from the app and handed to the payment step.
 */
import type { JourneyContext } from '../journey.ts';
import { createBookingSteps } from '../steps/booking.ts';
import { runAndWaitForEvent } from '../steps/events.ts';
import { payOnPage } from '../steps/payOnPage.ts';

/**
 * A patient books an online consultation and pays for it with a coupon. The payment page asks for the reduced price.
 */
export default async function payWithCoupon(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, openScreen, takeScreenshot } = journey;
  const { press, choose, pickDayFromToday, enterReason } = createBookingSteps(page);
  const account = await sandbox.createAccount();
  const daughterCredential = `Token ${account.records.daughters.accesstoken}`;
  // The wait is set up before the sign-in that causes the response. The header check picks the
  // daughter's list, since other profiles can ask for the same address.
  const bookingRequestsResponse = page.waitForResponse(
    (response) =>
      response.url().endsWith('/appointments/requests') &&
      response.request().headers().authorization === daughterCredential,
  );
  const response = await runAndWaitForEvent(bookingRequestsResponse, () => startSignedIn(account));
  const [openRequest] = await response.json();

  beginStep("The clinic declines the daughter's open request, because a patient can have only one at a doctor");
  await sandbox.post(`/appointments/${openRequest.requestid}/refuse`);

  beginStep('The patient books an online consultation for the daughter');
  await openScreen('FormScreen', { formType: 'BookingAppointment', usertag: 'cmanalo', fromSearch: true });
  await choose('Online');
  await pickDayFromToday(2);
  await press('Continue');
  await enterReason('A rash on both arms');
  await choose('Sofia');
  // The name field has to be there before the form can continue with the chosen profile.
  await page.getByLabel('First Name').waitFor();
  await press('Continue');

  beginStep('The patient applies a coupon, and pays the total that the app shows');
  await press('Add a Coupon or Gift Card?');
  await choose('Follow-up Discount');
  await page.getByRole('radio', { name: 'Follow-up Discount', checked: true }).waitFor();
  await takeScreenshot('1-coupon');
  await page.keyboard.press('Escape');
  // The total is read only after the dialog has gone and the coupon is known to be selected.
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  // The price is the element directly after the label. Without the exact match, a label such as
  // "Subtotal" would fit too.
  const total = await page.getByText('TOTAL', { exact: true }).locator('+ *').innerText();
  await payOnPage(page, () => press(/^Credit.Debit Card/), total);
  await page.getByText('Paid', { exact: true }).waitFor();
  await takeScreenshot('2-paid');
}
