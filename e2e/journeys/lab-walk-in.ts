/*
 * Requests a CT scan with a photo of the lab request instead of a list of tests. The patient first
 * asks for a scan at home, and the app must turn this into a visit to a branch before the form
 * opens. The journey ends with the reference code, without a payment.
 */
import type { JourneyContext } from '../journey.ts';
import { createLabSteps } from '../steps/labs.ts';

/** A patient sends a photo of a lab request to the laboratory, and gets a reference code for a CT scan at a branch. */
export default async function requestScan(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, takeScreenshot } = journey;
  const { press, choose, waitForText, pickFile, openService, pickBirthday } = createLabSteps(page);
  // Attaching a photo can involve the camera, and the journey could not answer a permission prompt
  // of the browser.
  await page.context().grantPermissions(['camera', 'microphone']);

  beginStep('The patient chooses a CT scan at home, but the app only offers it at a branch');
  await startSignedIn(await sandbox.createAccount());
  await openService(/CT Scans/);
  await waitForText('Get your lab results');
  await takeScreenshot('1-service');
  await choose('Home Service');
  await waitForText('CT-Scans are only available for Branch Walk-In');
  // The notice offers this button as the way on, so the service does not have to be chosen again.
  await press('Continue to Generate Reference Code');
  await press(/^Skip/i);

  beginStep('The patient attaches a photo of the lab request, and enters a birthday and a gender');
  await press('Attach file from your device');
  await pickFile('Photos', 'assets/icon.png');
  await press('Attach');
  // The birthday is relative to today, so the patient is five years old in each run.
  await pickBirthday(/Birthday/, { yearsAgo: 5 });
  await choose('Female');
  await takeScreenshot('2-form');
  await press('Continue');

  beginStep('The patient accepts the terms, and gets the reference code');
  await page.getByRole('checkbox').click();
  await press('Submit');
  await waitForText('Reference Code For');
  await takeScreenshot('3-sent');
}
