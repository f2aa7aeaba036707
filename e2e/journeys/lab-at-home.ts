/*
 * Books home tests for two children in one order, and then follows the order to its result. The
 * form grows by a second child on the way, and it must reject missing fields and a city without
 * service before it accepts the booking. The response to the booking supplies the order ID, with
 * which the sandbox then marks the order as done, so that the result appears among the patient's
 * files.
 */
import { orderStatus } from '../../sandbox/features/orders/orderStore.ts';
import type { JourneyContext } from '../journey.ts';
import { runAndWaitForResponse } from '../steps/events.ts';
import { createLabSteps } from '../steps/labs.ts';

/** A patient books lab tests for two children. The tests take place at home. Later, the patient sees a result. */
export default async function bookTestsAtHome(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, openScreen, takeScreenshot } = journey;
  const { press, choose, fill, findText, waitForText, openService, pickTests, pickBirthday, pickCity, pickTime } =
    createLabSteps(page);
  // Fills in one child's details and is used once for each child. The age is given in years before
  // today, so the children stay equally old whenever the journey runs.
  async function enterChild(firstName: string, age: number) {
    await fill('First Name', firstName);
    await fill('Last Name', 'Santos');
    await pickBirthday(/Date of Birth/, { yearsAgo: age });
    // The gender buttons exist once per child. `last` picks those of the child that was added most
    // recently, and also works while there is only one.
    await page.getByRole('radio', { name: 'Female' }).last().click();
  }

  beginStep('The patient chooses tests at home');
  await startSignedIn(await sandbox.createAccount());
  await openService(/Ve-Vuvuziziz Lab Services/);
  await choose('Home Service');
  await takeScreenshot('1-service');
  await press('Continue');

  beginStep("The patient enters the first child's tests and details");
  await pickTests(/Complete Blood/, /Urinalysis/);
  await enterChild('Maria Clara', 6);
  await takeScreenshot('2-patient');

  beginStep('The patient adds a second child, and the form rejects the empty fields');
  await press('Add more patients');
  // The second child's fields are still empty, so this press must lead to the error message and
  // not to the next page.
  await press('Continue');
  await waitForText('This is a required field');
  await takeScreenshot('3-missing');

  beginStep(
    'The patient adds a lab request for the second child, and the form asks for the ID of a disabled patient (PWD)',
  );
  const addRequestButtons = page.getByRole('button', { name: /^Add lab request/ });
  // With two children in the form, `last` adds the lab request to the second one and leaves the
  // tests of the first as they are.
  await addRequestButtons.last().click();
  await page.getByRole('button', { name: 'Choose', exact: true }).first().click();
  await enterChild('Liza', 4);
  await page.getByRole('checkbox', { name: 'I am a PWD' }).last().click();
  await waitForText('Attach a PWD ID');
  await takeScreenshot('4-second');
  await press('Continue');

  beginStep('The patient enters an address outside the service area, and then one inside it');
  await fill(/^Mobile No/, '9175550123');
  await pickTime('Select Date', '8AM - 10AM');
  await fill(/^House/, '14 Sampaguita Street');
  await pickCity('Select City', 'Baguio');
  await waitForText('will be available in your area soon');
  await press('OK');
  await waitForText('Unserviceable area');
  await takeScreenshot('5-booking');
  // The first argument finds the field by its present text. After the first choice that is the
  // rejected city, no longer "Select City".
  await pickCity(/Baguio/, 'Quezon City');
  await press('Continue');

  beginStep('The patient checks the prices and the details, and sends the booking');
  await waitForText('Transportation Fee');
  await takeScreenshot('6-prices');
  await findText('Added Lab Request').scrollIntoViewIfNeeded();
  await takeScreenshot('7-patients');
  // A click in Playwright fails if several elements match, so this line also requires that the
  // page has a single checkbox.
  await page.getByRole('checkbox').click();
  await takeScreenshot('8-consent');
  // The ID is taken from the response, because the sandbox needs it below to finish exactly this
  // order.
  const { orderid } = await runAndWaitForResponse<{ orderid: string }>(page, '/orders', () => press('Finish Booking'));
  await waitForText('Thanks for booking!');
  await takeScreenshot('9-booked');

  beginStep('The laboratory sends the results, and the patient finds them');
  await sandbox.post(`/orders/${orderid}/status`, { status: orderStatus.done });
  await press('Close');
  // The files are opened only after the order is done and its confirmation is closed, and directly
  // on the state that lists lab tests.
  await openScreen('Tabbed/Files', { currentState: 'LABTESTS' });
  await waitForText(/Maria Clara Santos/);
  await takeScreenshot('10-result');
}
