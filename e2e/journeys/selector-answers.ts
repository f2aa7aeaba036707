/*
 * Drives a booking from the service tile to the choice of a branch, and takes a picture at each
 * stage. The answers build on each other: personal details come first, then tests and an attached
 * lab request, then the branch.
 */
import type { Journey } from '../journey.ts';
import { labSteps } from '../steps/labs.ts';

/** The express booking has a stack of its own; screens that lie two and three above it still answer its fields. */
export async function travel({ page, start, control, picture }: Journey) {
  const { press, choose, fill, pickBirthday, sees, openTile, pickTests, ready } = labSteps(page);
  await page.context().grantPermissions(['camera', 'microphone']);
  // The flag is set before the app starts with the new account.
  await control.post('/flags', { app_vxhpexpress: true });
  await start(await control.newAccount());
  await openTile(/Ve-Vuvuziziz Lab Services/);
  await choose('Branch Walk-in');
  await press('Continue');
  await press(/^Skip/i);
  await fill('First Name', 'Mia');
  await fill('Last Name', 'Santos');
  await pickBirthday(/Date of Birth/, 5);
  await choose('Female');

  await press(/^Select a test/);
  await page.getByRole('checkbox', { name: /Uric Acid/ }).click();
  await picture('1-tests');
  await press('Back');
  await press(/^Select a test/);
  await press('Attach a lab request');
  await page.getByRole('button', { name: 'Choose', exact: true }).first().waitFor();
  await picture('2-requests');
  await press('Attach file from your device');
  // The wait for the file chooser begins together with the press, because the event would be
  // missed if the wait began afterwards.
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press('Photos')]);
  await chooser.setFiles(`${import.meta.dirname}/../../assets/icon.png`);
  // The second press of Attach must succeed without any cleanup in between, so this fault has to
  // be used up by the first upload.
  await control.fault({ path: '/api/prescriptions', method: 'POST', status: 400 });
  await press('Attach');
  await sees('Upload failed.');
  await picture('3-failed');
  await press('Attach');
  await sees('Attached file');
  await pickTests(/Uric Acid/);
  await picture('4-answered');
  await ready('Continue');
  await press('Continue');

  await press('Select Ve-Vuvuziziz Branch');
  await page.getByRole('radio', { name: /Timog/ }).waitFor();
  await picture('5-branches');
  // The map button is a sibling of the radio button, so the search goes through their parent
  // element.
  await page.getByRole('radio', { name: /Timog/ }).locator('..').getByRole('button', { name: 'View in Map' }).click();
  await page.getByRole('application').waitFor();
  await picture('6-map');
  await press('Select');
  await page.getByRole('button', { name: /^Timog Branch/ }).waitFor();
  await picture('7-branch');
}
