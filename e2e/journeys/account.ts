import type { JourneyContext } from '../journey.ts';
import { getOneTimeCode } from '../steps/account.ts';
import { createBasicSteps } from '../steps/basics.ts';

/** A patient changes the email address of the account, and can sign out although the server is down. */
export default async function changeEmailAndSignOut(journey: JourneyContext) {
  const { page, sandboxServer, sandbox, beginStep, startSignedIn, takeScreenshot } = journey;
  const { press, waitForText, solveCaptcha, openTab } = createBasicSteps(page);
  const newEmail = 'liza@mail.example';

  beginStep('The patient opens the profile');
  await startSignedIn(await sandbox.createAccount({ firstname: 'Liza' }));
  await openTab('Account');
  await press('Liza');
  await waitForText('Profile Details');
  await takeScreenshot('1-profile');

  beginStep('The patient enters a new email address and the code that is sent to it');
  await press('Change Email');
  await page.getByLabel('Email').fill(newEmail);
  await press('Save Changes');
  await solveCaptcha();
  const codeField = page.getByLabel(`sent to ${newEmail}`);
  await codeField.waitFor();
  await takeScreenshot('2-code');
  await codeField.fill(await getOneTimeCode(sandbox, newEmail));
  await waitForText('Profile Details');
  await waitForText(newEmail);
  await takeScreenshot('3-changed');

  beginStep('The server goes down, and the patient signs out');
  await sandboxServer.stop();
  await press('Logout');
  await page.getByLabel('Mobile Number').waitFor();
  await takeScreenshot('4-signed-out');
}
