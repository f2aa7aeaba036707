import type { Journey } from '../journey.ts';
import { labSteps } from '../steps/labs.ts';

/** An express booking for a doctor's request, less one of its tests and with another from the catalogue. */
export async function travel({ page, start, control, picture }: Journey) {
  const { press, choose, fill, pickBirthday, shown, sees, openTile, pickTests, ready, fillExpressBooking } =
    labSteps(page);
  await control.post('/flags', { app_vxhpexpress: true });
  await start(await control.newAccount());
  await openTile(/Ve-Vuvuziziz Lab Services/);
  await choose('Branch Walk-in');
  await picture('1-service');
  await press('Continue');
  await press(/^Skip/i);

  await fill('First Name', 'Mia');
  await fill('Last Name', 'Santos');
  await pickBirthday(/Date of Birth/, 5);
  await choose('Female');
  await press(/^Select a test/);
  await press('Attach a lab request');
  await page.getByRole('button', { name: 'Choose', exact: true }).first().click();
  await page.getByRole('button', { name: 'Remove HbA1c' }).waitFor();
  await picture('2-patient');
  await press('Remove HbA1c');
  await sees('Remove this lab test?');
  await page.waitForTimeout(400);
  await picture('3-remove');
  await press('Remove');
  await press('Restore removed tests');
  await page.waitForTimeout(400);
  await picture('4-restore');
  await press('Cancel');
  await pickTests(/Uric Acid/);
  await shown('Uric Acid').evaluate((row) => row.scrollIntoView({ block: 'center' }));
  await ready('Continue');
  await picture('5-tests');
  await press('Continue');

  await fillExpressBooking();
  await ready('Continue');
  await picture('6-booking');
  await press('Continue');

  await sees('SC/PWD Discount');
  await picture('7-prices');
  await shown('Branch Details').evaluate((heading) => heading.scrollIntoView());
  await picture('8-details');
  await page.getByRole('checkbox').click();
  await picture('9-consent');
  await press('Send for Review');
  await page.getByRole('button', { name: 'Send for Review' }).waitFor({ state: 'hidden' });
  await sees(/0?8:00\sAM/);
  await picture('10-booked');
}
