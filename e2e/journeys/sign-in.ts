import { samplePatient } from '../../sandbox/features/samplePatients/samplePatients.ts';
import type { JourneyContext } from '../journey.ts';
import { getOneTimeCode } from '../steps/account.ts';
import { createBasicSteps } from '../steps/basics.ts';

/** A patient signs in with a mobile number, a captcha and a one-time code, and stays signed in after a restart. */
export default async function signIn(journey: JourneyContext) {
  const { page, sandbox, beginStep, startApp, takeScreenshot } = journey;
  const { press, waitForText, waitForHome, solveCaptcha } = createBasicSteps(page);
  // A clinic creates an unverified profile for the mobile number that the patient enters below.
  await sandbox.post('/unverified');

  beginStep('The patient enters the mobile number and solves the captcha');
  await startApp();
  // The sample patient's mobile number, as people type it.
  await page.getByLabel('Mobile Number').fill('917 555 0150');
  const continueButton = page.getByRole('button', { name: 'Continue' });
  // The button grows when the number becomes valid. With `trial`, `click` only waits until the button stops growing.
  await continueButton.click({ trial: true });
  await takeScreenshot('1-number');
  await continueButton.click();
  await solveCaptcha();

  beginStep('The patient enters the one-time code');
  await waitForText('Mobile No. Verification');
  await takeScreenshot('2-code');
  await page.getByRole('textbox').fill(await getOneTimeCode(sandbox, samplePatient.mobilenumber));

  beginStep('The app offers a profile that a clinic has created for this number, also after a restart');
  const profileOffer = page.getByRole('heading', { name: 'Unverified Profiles' });
  await profileOffer.waitFor();
  await page.reload();
  await profileOffer.waitFor();
  await press('Back');
  await waitForHome();
  await takeScreenshot('3-home');
}
