/*
 * Plays the patient in the browser and the doctor and the payment provider through calls to the
 * sandbox, in turn. The journey runs two requests one after the other: the first is paid and
 * declined on the server side, the second is paid on the page and accepted. The id that comes back
 * from each reservation links the two sides, because the later sandbox paths are built from it.
 * The final call uses the record token from the acceptance instead.
 */
import { createTilesFlag } from '../../sandbox/features/flags.ts';
import type { JourneyContext } from '../journey.ts';
import { createBookingSteps } from '../steps/booking.ts';
import { runAndWaitForResponse } from '../steps/events.ts';
import { payOnPage } from '../steps/payOnPage.ts';
import { waitForSocket } from '../steps/waiting.ts';

/** A patient asks for a consultation right now. The first doctor declines. The second one accepts and calls. */
export default async function consultNow(journey: JourneyContext) {
  const { page, sandboxServer, sandbox, beginStep, startSignedIn, takeScreenshot } = journey;
  const { press, waitForText, enterReason } = createBookingSteps(page);
  // The exact match matters for short names: without it, 'Accepted' would also match a longer
  // heading such as 'Request Accepted'.
  const waitForHeading = (name: string) => page.getByRole('heading', { name, exact: true }).waitFor();
  const findDoctor = (name: RegExp) => page.getByRole('group', { name });
  // The button is looked up inside the group of one doctor, since a Playwright click fails when
  // its locator matches several elements.
  const requestConsultation = (doctorName: RegExp) =>
    findDoctor(doctorName)
      .getByRole('button', { name: /^Consult Now/ })
      .click();
  // Returns the id from the response to the reservation, but not before the payment heading is
  // there, so callers can act on the payment screen at once.
  const submitRequest = async () => {
    const { id } = await runAndWaitForResponse<{ id: string }>(page, '/ondemand/reserve', () => press('Continue'));
    await waitForHeading('Complete Your Payment');
    return id;
  };
  const { app_vxodconfig: config } = createTilesFlag(sandboxServer);
  // The spread keeps the other settings of the default config in the posted object, and replaces
  // just the limit.
  await sandbox.post('/flags', { app_vxodconfig: { ...config, ODDoctorFetchLimit: 20 } });
  await sandbox.post('/directory/available', { usertag: 'rvillare' });

  beginStep('The patient looks for an available doctor');
  await startSignedIn(await sandbox.createAccount({ address: 'Pasig' }));
  await page.getByTestId('faces').waitFor();
  await page.getByRole('button', { name: 'CONSULT NOW' }).scrollIntoViewIfNeeded();
  await takeScreenshot('1-card');
  await press('CONSULT NOW');
  await waitForText('UNAVAILABLE');
  await takeScreenshot('2-specialties');
  await press(/Eye Care/);
  await waitForText('All providers are busy right now.');
  await takeScreenshot('3-nobody');
  await page.getByRole('tab', { name: 'Internal Medicine' }).click();
  await findDoctor(/Villareal/).waitFor();
  await takeScreenshot('4-doctors');

  beginStep('The patient requests a consultation, and leaves the payment for later');
  await requestConsultation(/Villareal/);
  await enterReason('Dizzy since this morning');
  const firstRequestID = await submitRequest();
  await takeScreenshot('5-payment');
  await page.getByRole('button', { name: 'Back' }).click();
  await page.getByRole('button', { name: /On-Demand Status/ }).waitFor();
  await press('On-Demand');
  await takeScreenshot('6-banner');

  beginStep('The patient has paid, but the doctor declines, and the app suggests other doctors');
  // The payment is made in the sandbox and not on the page, since the patient has left the payment
  // screen. The bill is addressed by the request id with the prefix 'bill-'.
  await sandbox.post(`/payments/bill-${firstRequestID}/pay`);
  await sandbox.post(`/ondemand/${firstRequestID}/decline`, { reason: 'I am with another patient.' });
  await waitForText('Find Another');
  await takeScreenshot('7-find-another');
  await press(/Find Another/);
  await waitForText('Here are similar doctors');
  await takeScreenshot('8-declined');

  beginStep('The patient requests a consultation with another doctor, and pays');
  await requestConsultation(/Alcantara/);
  // No reason is entered this time: the second request goes straight from the choice of the doctor
  // to 'Continue'.
  const secondRequestID = await submitRequest();
  await payOnPage(page, () => press('PAY NOW'), '₱900.00');
  await waitForHeading('Waiting for Approval');
  await takeScreenshot('9-waiting');

  beginStep('The doctor accepts and calls the patient');
  const { session } = await sandbox.post<{ session: [{ token: string }] }>(`/ondemand/${secondRequestID}/accept`);
  await waitForHeading('Accepted');
  await takeScreenshot('10-accepted');
  const [{ token: recordToken }] = session;
  // The call starts after the wait for the socket of this record, so the app has a connection over
  // which it can learn of the call.
  await waitForSocket(sandbox, recordToken);
  await sandbox.post(`/sessions/${recordToken}`);
  await waitForText('is calling...');
}
