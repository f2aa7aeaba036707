import type { Journey } from '../journey.ts';
import { bookingSteps } from '../steps/booking.ts';

/** A child whom the doctor doesn't know yet is booked under a number of its own, which a code proves. */
export async function travel({ page, start, goTo, control, picture }: Journey) {
  const { press, choose, pickDay, giveReason } = bookingSteps(page);
  async function solveCaptcha() {
    const frame = await page.waitForSelector('iframe');
    await page.frameLocator('iframe').getByLabel('I am human').click();
    await frame.waitForElementState('hidden');
  }
  await start(await control.newAccount());
  await goTo('FormScreen', { formType: 'BookingAppointment', usertag: 'cmanalo', fromSearch: true });
  await choose('Online');
  await pickDay(2);
  await picture('1-schedule');
  await press('Continue');

  await giveReason('A rash on both arms');
  await choose('Add New');
  await page.getByRole('textbox', { name: /^Mobile N/ }).fill('0917 555 0777');
  await page.getByLabel('First Name').fill('Mateo');
  await page.getByLabel('Home Address').fill('14 Sampaguita Street, Quezon City');
  await choose('Male');
  // The form began with the mother's birth date, and this doctor only sees children.
  await press('Continue');
  await page.getByText('Doctor only accepts new patients below 18 years old').waitFor();
  await picture('2-too-old');
  await press(/Date of Birth/);
  await page
    .getByLabel('Year')
    .getByText(String(new Date().getFullYear() - 6))
    .click();
  await press('Set Date');
  await page.getByText('Doctor only accepts new patients').waitFor({ state: 'hidden' });
  await press('Continue');

  // One to learn that the number has no account, and one to register it.
  await solveCaptcha();
  await solveCaptcha();
  await page.getByText('Mobile No. Verification').waitFor();
  await picture('3-code');
  const { code } = await control.get<{ code: string }>('/codes/+639175550777');
  await page.getByRole('textbox').fill(code);
  await page.getByText(/Mateo/).filter({ visible: true }).first().waitFor();
  await picture('4-booked');
}
