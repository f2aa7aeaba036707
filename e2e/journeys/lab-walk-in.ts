import type { Journey } from '../journey.ts';
import { labSteps } from '../steps/labs.ts';

/** A lab request from the phone goes to the laboratory for a walk-in. */
export async function travel({ page, start, control, picture }: Journey) {
  const { press, choose, sees, openTile, pickBirthday } = labSteps(page);
  await page.context().grantPermissions(['camera', 'microphone']);
  await start(await control.newAccount());
  await openTile(/CT Scans/);
  await sees('Get your lab results');
  await picture('1-service');
  await choose('Home Service');
  await sees('CT-Scans are only available for Branch Walk-In');
  await press('Continue to Generate Reference Code');
  await press(/^Skip/i);

  await press('Attach file from your device');
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press('Photos')]);
  await chooser.setFiles(`${import.meta.dirname}/../../assets/icon.png`);
  await press('Attach');
  await pickBirthday(/Birthday/, 5);
  await choose('Female');
  await picture('2-form');
  await press('Continue');

  await page.getByRole('checkbox').click();
  await press('Submit');
  await sees('Reference Code For');
  await picture('3-sent');
}
