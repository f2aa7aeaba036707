/*
 * Takes an express booking for a child from the choice of the service to the confirmation with the
 * time. The tests come from a lab request, from which one is removed before another is added by
 * hand, so the form has to combine both sources. Some steps come from `createLabSteps`, whose
 * `fillExpressBooking` fills in the page with the branch, the time and the address.
 */
import type { JourneyContext } from '../journey.ts';
import { createLabSteps } from '../steps/labs.ts';

/**
 * A patient books lab tests at a branch: all tests that the doctor has requested except for one, and an additional
 * test.
 */
export default async function bookExpressTests(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, takeScreenshot } = journey;
  const steps = createLabSteps(page);
  const {
    press,
    choose,
    fill,
    findText,
    waitForText,
    waitForAnimations,
    openService,
    pickTests,
    pickBirthday,
    waitUntilEnabled,
  } = steps;
  // The flag is set before the app starts, so that the app already finds the express booking
  // switched on when it loads.
  await sandbox.post('/flags', { app_vxhpexpress: true });

  beginStep('The patient chooses an appointment at a branch');
  await startSignedIn(await sandbox.createAccount());
  await openService(/Ve-Vuvuziziz Lab Services/);
  await choose('Branch Walk-in');
  await takeScreenshot('1-service');
  await press('Continue');
  await press(/^Skip/i);

  beginStep('The patient enters the details of a child, and adds a lab request');
  await fill('First Name', 'Mia');
  await fill('Last Name', 'Santos');
  await pickBirthday(/Date of Birth/, { yearsAgo: 5 });
  await choose('Female');
  await press(/^Select a test/);
  await press('Attach a lab request');
  await page.getByRole('button', { name: 'Choose', exact: true }).first().click();
  // The button to remove a test appears once the tests of the request are in the form, so this
  // also waits for them to load.
  await page.getByRole('button', { name: 'Remove HbA1c' }).waitFor();
  await takeScreenshot('2-patient');

  beginStep('The patient removes a test of the request, looks at the removed tests, and adds another test');
  await press('Remove HbA1c');
  await waitForText('Remove this lab test?');
  // The text can be found while the dialog is still moving. Waiting for the animations keeps the
  // screenshot the same in each run.
  await waitForAnimations();
  await takeScreenshot('3-remove');
  await press('Remove');
  await press('Restore removed tests');
  await waitForAnimations();
  await takeScreenshot('4-restore');
  // Cancelling leaves the removed test out. The list of removed tests is opened only to look at
  // it.
  await press('Cancel');
  await pickTests(/Uric Acid/);
  // Centring the new test puts it in the picture, away from the edges of the screen, where other
  // elements could cover it.
  await findText('Uric Acid').evaluate((element) => element.scrollIntoView({ block: 'center' }));
  await waitUntilEnabled('Continue');
  await takeScreenshot('5-tests');
  await press('Continue');

  beginStep('The patient enters the branch, the time and the address');
  await steps.fillExpressBooking();
  await waitUntilEnabled('Continue');
  await takeScreenshot('6-booking');
  await press('Continue');

  beginStep('The patient checks the prices and the details, and sends the booking');
  await waitForText('SC/PWD Discount');
  await takeScreenshot('7-prices');
  await findText('Branch Details').evaluate((element) => element.scrollIntoView());
  await takeScreenshot('8-details');
  await page.getByRole('checkbox').click();
  await takeScreenshot('9-consent');
  await press('Send for Review');
  // The time can also be part of the page that is being left. Waiting until its button is gone
  // makes sure that the next check looks at the page after it.
  await page.getByRole('button', { name: 'Send for Review' }).waitFor({ state: 'hidden' });
  // The pattern accepts "8:00 AM" and "08:00 AM", and `\s` also matches the special spaces that
  // some date formats put before "AM".
  await waitForText(/0?8:00\sAM/);
  await takeScreenshot('10-booked');
}
