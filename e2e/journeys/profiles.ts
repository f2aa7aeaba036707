/*
 * Tries to verify a profile twice, first with a wrong last name and then with the right one.
 * Success is visible in the profile's name, which is partly hidden before the verification and
 * complete afterwards. The second attempt relies on the birth date still being filled in from the
 * first.
 */
import type { JourneyContext } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';

/**
 * A patient adds a child's profile to the account. A clinic has created the profile with the patient's mobile number,
 * so the patient only has to know the child's last name and birth date.
 */
export default async function verifyProfile(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, takeScreenshot } = journey;
  const { waitForText } = createBasicSteps(page);
  const press = (buttonName: string) => page.getByRole('button', { name: buttonName }).click();
  const waitForHeading = (name: string) => page.getByRole('heading', { name }).waitFor();

  beginStep('The app offers the unverified profile at its start, and the patient opens it later from the Account tab');
  await startSignedIn(await sandbox.createAccount({ unverified: true }));
  await waitForHeading('Unverified Profiles');
  await press('Back');
  await page.getByRole('tab', { name: 'Account' }).click();
  await press('Profiles Not all verified');
  await press('You have 1 unverified profile');
  await takeScreenshot('1-unverified');
  // The asterisks are part of the expected name: the last name stays hidden until the patient has
  // proved to know it.
  await press('Lucas *****');

  beginStep('The patient enters the birth date and a wrong last name, and the verification fails');
  await page.getByLabel('Last Name').fill('cruz');
  await press('Birthdate');
  // The parts are chosen as year, month and day, although the button then shows 02/17/2019. The
  // exact match keeps "17" from also matching "2017".
  for (const datePart of ['2019', 'February', '17']) {
    await page.getByRole('radio', { name: datePart, exact: true }).click();
  }
  await takeScreenshot('2-date');
  await press('Select');
  await page.getByRole('button', { name: 'Birthdate: 02/17/2019' }).waitFor();
  await press('Verify');
  await waitForText('Verification failed. Please try again.');
  await takeScreenshot('3-failed');

  beginStep('The patient corrects the last name, and the account contains the profile');
  // The spaces and small letters are deliberate input: the verification must accept them as the
  // right name.
  await page.getByLabel('Last Name').fill(' reyes ');
  await press('Verify');
  await waitForText('Profile Verified!');
  await takeScreenshot('4-verified');
  await waitForHeading('Unverified Profiles');
  await press('Back');
  await waitForHeading('Lucas Reyes');
  await takeScreenshot('5-profiles');
}
