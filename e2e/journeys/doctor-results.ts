/*
 * Follows one doctor through the search results, the profile and the list of saved doctors. The
 * same card locator serves the results and the saved list, as both show the doctor as a group with
 * the name. The availability of two doctors is set before the sign-in, so that the results start
 * from a known state. The journey ends with an empty list, which works because the new account has
 * saved just this doctor.
 */
import type { JourneyContext } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';
import { waitForPageCondition } from '../steps/waiting.ts';

/** A patient finds a doctor, saves the doctor, reads the profile, and removes the doctor from the saved doctors. */
export default async function saveDoctor(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, openScreen, takeScreenshot } = journey;
  const { waitForText } = createBasicSteps(page);
  const doctorCard = page.getByRole('group', { name: /Villareal/ });
  const pressOnCard = (buttonName: string) => doctorCard.getByRole('button', { name: buttonName }).click();
  await sandbox.post('/directory/available', { usertag: 'cmanalo', available: false });
  await sandbox.post('/directory/available', { usertag: 'rvillare' });

  beginStep('The patient finds a doctor in the search results, and saves the doctor');
  await startSignedIn(await sandbox.createAccount());
  await openScreen('Flow__NativeBooking/SearchResults');
  await doctorCard.waitFor();
  await takeScreenshot('1-results');
  await pressOnCard('Save doctor');

  beginStep("The patient reads the doctor's profile");
  // The press relies on the card still being on the page after the save.
  await pressOnCard('View Profile');
  await page.getByRole('button', { name: 'Consult Now' }).waitFor();
  await takeScreenshot('2-profile');
  await page.getByRole('button', { name: 'View Schedule' }).click();
  // The function uses the document of the page, so it can't use variables of this test. While the
  // clinics are missing, top is 0 and the distance is 50, so the wait goes on. It ends when top is
  // between 48 and 52, which leaves room for fractions of a pixel.
  await waitForPageCondition(page, 'the profile has scrolled to the clinics, 50 pixels below the top', () => {
    const clinics = document.querySelector('[aria-label="Online Clinic"]');
    const top = clinics?.getBoundingClientRect().top ?? 0;
    return Math.abs(top - 50) < 2;
  });
  await takeScreenshot('3-clinics');
  await page.getByRole('button', { name: 'See all 5 questions' }).click();
  await waitForText('What if I cannot make it?');
  await takeScreenshot('4-questions');

  beginStep('The patient removes the doctor from the saved doctors');
  await openScreen('Flow__NativeBooking/SavedDoctors');
  await doctorCard.getByRole('button', { name: 'Remove saved doctor' }).waitFor();
  await takeScreenshot('5-saved');
  await pressOnCard('Remove saved doctor');
  // The removal takes effect after a confirmation, so the press on the card alone doesn't empty
  // the list.
  await page.getByRole('button', { name: 'Yes, remove' }).click();
  await waitForText('You have no saved doctors!');
}
