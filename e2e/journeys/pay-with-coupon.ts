import type { Journey } from '../journey.ts';
import { bookingSteps } from '../steps/booking.ts';
import { payOnPage } from '../steps/payOnPage.ts';

/** An online consultation with a fee is booked, gets a coupon, and is paid at the sum that the app shows. */
export async function travel({ page, start, goTo, control, picture }: Journey) {
  const { press, choose, pickDay, giveReason } = bookingSteps(page);
  const account = await control.newAccount();
  const asked = `Token ${account.records.daughters.accesstoken}`;
  const pending = page.waitForResponse(
    (reply) => reply.url().endsWith('/appointments/requests') && reply.request().headers().authorization === asked,
  );
  await start(account);
  // A patient has one open request at a doctor.
  const [{ requestid }] = await (await pending).json();
  await control.post(`/appointments/${requestid}/refuse`);

  await goTo('FormScreen', { formType: 'BookingAppointment', usertag: 'cmanalo', fromSearch: true });
  await choose('Online');
  await pickDay(2);
  await press('Continue');
  await giveReason('A rash on both arms');
  await choose('Sofia');
  await page.getByLabel('First Name').waitFor();
  await press('Continue');

  await press('Add a Coupon or Gift Card?');
  await choose('Follow-up Discount');
  await page.getByRole('radio', { name: 'Follow-up Discount', checked: true }).waitFor();
  await picture('1-coupon');
  await page.keyboard.press('Escape');
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  const total = await page.getByText('TOTAL', { exact: true }).locator('+ *').innerText();
  await payOnPage(page, () => press(/^Credit.Debit Card/), total);
  await page.getByText('Paid', { exact: true }).waitFor();
  await picture('2-paid');
}
