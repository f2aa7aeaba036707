import type { JourneyContext } from '../journey.ts';
import { getOneTimeCode } from '../steps/account.ts';
import { createBasicSteps } from '../steps/basics.ts';

/** A patient enters the code of a clinic's invitation, and gets the profile that the clinic has made. */
export default async function enterInviteCode(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, takeScreenshot } = journey;
  const { press, solveCaptcha, openTab, acceptConsents } = createBasicSteps(page);
  const account = await sandbox.createAccount();
  const [invitation] = account.records.invited;
  if (!invitation?.invitecode) throw new Error('The sample account has no invitation.');

  beginStep('The patient enters the code of the invitation');
  await startSignedIn(account);
  await press('Enter Code');
  await page.getByRole('textbox').fill(invitation.invitecode);
  await takeScreenshot('1-code');
  await press('Submit');
  await solveCaptcha();

  beginStep('The patient accepts the consents, and enters the one-time code for the mobile number of the invitation');
  await page.getByRole('checkbox').first().waitFor();
  await acceptConsents();
  await press('Accept');
  const { mobilenumber: mobileNumber } = invitation.patient;
  // The label of the field contains the mobile number, of which the app hides all but the last digits.
  const lastDigits = mobileNumber.slice(-4);
  const codeField = page.getByLabel(lastDigits);
  await codeField.waitFor();
  await codeField.fill(await getOneTimeCode(sandbox, mobileNumber));

  beginStep('The account contains the new profile');
  await openTab('Account');
  await press('Profiles');
  await page.getByRole('heading', { name: 'Eduardo Reyes' }).waitFor();
  await takeScreenshot('2-profiles');
}
