import type { JourneyContext } from '../journey.ts';
import { getOneTimeCode } from '../steps/account.ts';
import { createBasicSteps } from '../steps/basics.ts';

/**
 * A patient claims a patient record (adds it to the account). The clinic's link opens the app, which asks for consent
 * and a code.
 */
export default async function claimRecord(journey: JourneyContext) {
  const { page, sandboxServer, sandbox, beginStep, startSignedIn, takeScreenshot } = journey;
  const { press, waitForHome, solveCaptcha, acceptConsents } = createBasicSteps(page);
  const account = await sandbox.createAccount();
  const { linked: recordWithClaimLink } = account.records;
  const { token: recordToken, patient } = recordWithClaimLink;

  beginStep('The patient opens the link of the clinic');
  await startSignedIn(account);
  await waitForHome();
  await sandbox.post('/push/link', { address: `${sandboxServer.getOrigin('site')}/record?token=${recordToken}` });
  await solveCaptcha();

  beginStep('The patient accepts the consents');
  await page.getByRole('checkbox').first().waitFor();
  await takeScreenshot('1-consent');
  await acceptConsents();
  await press('Accept');

  beginStep("The patient enters the code that is sent to the record's mobile number");
  // The label of the field contains the mobile number, of which the app hides all but the last digits.
  const lastDigits = patient.mobilenumber.slice(-4);
  const codeField = page.getByLabel(lastDigits);
  await codeField.waitFor();
  await takeScreenshot('2-code');
  await codeField.fill(await getOneTimeCode(sandbox, patient.mobilenumber));
  await waitForHome();
  await takeScreenshot('3-claimed');
}
