/*
 * Fills in the booking form for a patient who isn't on file, and takes the form's age check as a
 * detour. The first submission is meant to fail, and the second one passes after a new birth year.
 * Two captchas and a one-time code then lead to the booking.
 */
import type { JourneyContext } from '../journey.ts';
import { getOneTimeCode } from '../steps/account.ts';
import { createBookingSteps } from '../steps/booking.ts';

/** A mother books a doctor for a child whom the doctor doesn't know yet, and verifies the child's own mobile number. */
export default async function bookForNewChild(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, openScreen, takeScreenshot } = journey;
  const { press, choose, waitForText, findText, pickDayFromToday, enterReason } = createBookingSteps(page);
  async function solveCaptcha() {
    // Hold on to this very iframe element. A locator would be looked up again and could find the
    // next captcha's iframe, so the wait for the solved one to disappear might not end.
    const captchaFrame = await page.waitForSelector('iframe');
    await page.frameLocator('iframe').getByLabel('I am human').click();
    await captchaFrame.waitForElementState('hidden');
  }
  const ageError = 'Doctor only accepts new patients below 18 years old';

  beginStep('The mother chooses an online consultation and a day');
  await startSignedIn(await sandbox.createAccount());
  await openScreen('FormScreen', { formType: 'BookingAppointment', usertag: 'cmanalo', fromSearch: true });
  await choose('Online');
  await pickDayFromToday(2);
  await takeScreenshot('1-schedule');
  await press('Continue');

  beginStep("The mother enters a new patient's details");
  await enterReason('A rash on both arms');
  await choose('Add New');
  // The number is typed in its local form. The sandbox knows it as +639175550777, with +63 in
  // place of the leading 0.
  await page.getByRole('textbox', { name: /^Mobile N/ }).fill('0917 555 0777');
  await page.getByLabel('First Name').fill('Mateo');
  await page.getByLabel('Home Address').fill('14 Sampaguita Street, Quezon City');
  await choose('Male');

  beginStep("The form still contains the mother's birth date, so it rejects the patient as too old");
  await press('Continue');
  await waitForText(ageError);
  await takeScreenshot('2-too-old');
  await press(/Date of Birth/);
  // Counting back from the current year keeps the child at 5 or 6 years, depending on the
  // birthday, whenever the journey runs. In 2030, for example, it picks 2024.
  const birthYear = new Date().getFullYear() - 6;
  await page.getByLabel('Year').getByText(String(birthYear)).click();
  await press('Set Date');
  // The error has to go away as soon as the date is set, before the form is submitted again.
  await findText(ageError).waitFor({ state: 'hidden' });
  await press('Continue');

  beginStep('The mother verifies the mobile number, and the child is booked');
  // The app needs one captcha to check whether the number has an account, and another one to register it.
  await solveCaptcha();
  await solveCaptcha();
  await waitForText('Mobile No. Verification');
  await takeScreenshot('3-code');
  // Filling in the code is enough: the app goes on without another press.
  await page.getByRole('textbox').fill(await getOneTimeCode(sandbox, '+639175550777'));
  await waitForText(/Mateo/);
  await takeScreenshot('4-booked');
}
