/*
 * Goes through the fields of an express booking that are filled in on separate screens: the list
 * of tests, the lab requests and the branches with their map. After each detour it checks that the
 * form, or the screen in between, shows the right outcome, including an upload that fails first.
 * The journey stops once the branch is in the form, so no booking is sent.
 */
import type { JourneyContext } from '../journey.ts';
import { createLabSteps } from '../steps/labs.ts';

/**
 * Some fields of an express lab booking open other screens, which then open the camera or a map. What the patient picks
 * on these screens must appear in the booking form.
 */
export default async function fillFieldsOnOtherScreens(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, takeScreenshot } = journey;
  const { press, choose, fill, waitForText, pickFile, openService, pickTests, pickBirthday, waitUntilEnabled } =
    createLabSteps(page);
  // Permissions are granted up front, because a browser prompt for the camera would be outside the
  // page, where the steps cannot answer it.
  await page.context().grantPermissions(['camera', 'microphone']);
  await sandbox.post('/flags', { app_vxhpexpress: true });

  beginStep('The patient begins an express booking for a child');
  await startSignedIn(await sandbox.createAccount());
  await openService(/Ve-Vuvuziziz Lab Services/);
  await choose('Branch Walk-in');
  await press('Continue');
  await press(/^Skip/i);
  await fill('First Name', 'Mia');
  await fill('Last Name', 'Santos');
  await pickBirthday(/Date of Birth/, { yearsAgo: 5 });
  await choose('Female');

  beginStep('The patient leaves the list of tests without a selection, and opens the lab requests instead');
  await press(/^Select a test/);
  await page.getByRole('checkbox', { name: /Uric Acid/ }).click();
  await takeScreenshot('1-tests');
  // The test is ticked but not confirmed. Going back here covers the case that a patient leaves
  // the list without a selection.
  await press('Back');
  await press(/^Select a test/);
  await press('Attach a lab request');
  await page.getByRole('button', { name: 'Choose', exact: true }).first().waitFor();
  await takeScreenshot('2-requests');

  beginStep('The patient attaches a photo of a lab request, but the upload fails');
  await press('Attach file from your device');
  await pickFile('Photos', 'assets/icon.png');
  // The fault is added after the file is picked and right before the upload. Nothing removes it
  // later, so the second press of "Attach" relies on the fault affecting a single request.
  await sandbox.addFault({ path: '/api/prescriptions', method: 'POST', status: 400 });
  await press('Attach');
  await waitForText('Upload failed.');
  await takeScreenshot('3-failed');

  beginStep('The patient attaches the photo again, and the booking form contains it and a selected test');
  await press('Attach');
  await waitForText('Attached file');
  await pickTests(/Uric Acid/);
  await takeScreenshot('4-attached');
  await waitUntilEnabled('Continue');
  await press('Continue');

  beginStep('The patient selects a branch on its map, and the booking form contains the branch');
  await press('Select Ve-Vuvuziziz Branch');
  const branch = page.getByRole('radio', { name: /Timog/ });
  await branch.waitFor();
  await takeScreenshot('5-branches');
  // The map button is not inside the radio button but next to it. Going up to the parent element
  // limits the search to the branch at Timog, since other branches can have a button with the same
  // name.
  await branch.locator('..').getByRole('button', { name: 'View in Map' }).click();
  await page.getByRole('application').waitFor();
  await takeScreenshot('6-map');
  await press('Select');
  // The name of the branch on a button of the form shows that the choice on the map has come back
  // to the booking.
  await page.getByRole('button', { name: /^Timog Branch/ }).waitFor();
  await takeScreenshot('7-branch');
}
