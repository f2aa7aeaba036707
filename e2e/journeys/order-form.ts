/*
 * Fills in the order form page by page, then changes the order's status through the sandbox to act
 * as the pharmacist. The order id is taken from the response to the form's own request, so the
 * status can be changed only after the form was sent. The order returned by the first status
 * change serves twice: it is compared with what the patient entered, and it supplies the amount to
 * pay. After each status change, a wait for a heading proves that the open page has noticed it.
 */
import assert from 'node:assert/strict';

import type { OrderRecord } from '@/modules/orders/schemas';

import { orderStatus } from '../../sandbox/features/orders/orderStore.ts';
import type { JourneyContext } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';
import { sendFile } from '../steps/doctor.ts';
import { runAndWaitForResponse } from '../steps/events.ts';
import { payOnPage } from '../steps/payOnPage.ts';

/** A patient orders medicines with the order form, which the app shows while the basket's feature flag is off. */
export default async function orderWithForm(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, takeScreenshot } = journey;
  const { waitForText, pinLocation } = createBasicSteps(page);
  // The first match is clicked when several buttons share a name. String names must match in full,
  // while patterns such as /^Skip/ accept a longer name.
  const press = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).first().click();
  const waitForHeading = (name: string) => page.getByRole('heading', { name }).waitFor();
  const account = await sandbox.createAccount();
  const { own: patientRecord } = account.records;
  // The upload id is kept until the end, where the received order must refer to this same
  // prescription.
  const { uploadid } = await sendFile(sandbox, patientRecord.token, 'prescription');
  await page.context().grantPermissions(['camera', 'microphone']);

  beginStep('The patient opens the order form from the Services tab');
  await startSignedIn(account);
  await page.getByRole('tab', { name: 'Services' }).click();
  await page.getByRole('button', { name: 'Medical Certificates' }).waitFor();
  await takeScreenshot('1-services');
  await press('Order from VX Pharmacy');
  await press(/^Skip/);

  beginStep('The patient adds one medicine of a prescription, and another medicine');
  await page.getByRole('button', { name: 'Add Prescription' }).waitFor();
  await takeScreenshot('2-empty');
  await press('Add Prescription');
  await press('Add');
  await page.getByRole('checkbox', { name: 'Get all listed items' }).click();
  // This text travels with the prescription and comes back as its remarks in the final comparison.
  await page.getByPlaceholder(/^Enter which items/).fill('Only the Losartan');
  await page.getByLabel('Medicine 1', { exact: true }).fill('Paracetamol');
  // The quantity is typed with its unit, yet the received order must hold the plain number 10.
  await page.getByLabel('Quantity 1').fill('10 tablets');
  await takeScreenshot('3-prescriptions');
  await press('Continue');

  beginStep('The patient photographs an ID for the discount');
  // This choice serves only the screenshot; the journey goes on with the other ID below.
  await page.getByRole('radio', { name: 'PWD ID & Booklet' }).click();
  await takeScreenshot('4-discounts');
  await page.getByRole('radio', { name: 'Senior Citizen ID' }).click();
  await press(/^Upload ID Front/);
  await press('Camera');
  // Asking for a button that is not disabled makes the click wait until the camera can take a
  // photo.
  await page.getByRole('button', { name: 'Take photo', disabled: false }).click();
  await press('Attach');
  await waitForText('Picture of ID Front');
  await press('Continue');

  beginStep('The patient enters the delivery address');
  await page.getByPlaceholder('Delivery Address').fill('46 Timog Avenue');
  await takeScreenshot('5-delivery');
  await press(/Select City/);
  await page.getByRole('textbox').fill('Quezon City');
  // Several suggestions may begin with the city's name, so the first one is clicked.
  const cities = page.getByText(/^Quezon City/);
  await cities.first().click();
  await press('Select');
  await pinLocation();

  beginStep('The patient presses the last button twice, but the app sends only one order');
  await page.getByRole('link', { name: 'Terms & Conditions' }).scrollIntoViewIfNeeded();
  await takeScreenshot('6-pharmacy');
  const finishButton = page.getByRole('button', { name: 'Finish Order' });
  // The double click presses the button twice in quick succession. One response is enough to learn
  // the order id; the number of requests is counted separately below.
  const { orderid } = await runAndWaitForResponse<{ orderid: string }>(page, '/account/orders', () =>
    finishButton.dblclick(),
  );
  await waitForHeading('We have received your order');
  await takeScreenshot('7-received');
  const requests = await sandbox.getRequests('/api/medicine/account/orders');
  // The sandbox's list is narrowed to posts that carry this patient's access token. The token is
  // searched for inside the header, because the header can hold more than the token, and a request
  // without the header is dropped.
  const orderRequests = requests.filter(
    ({ method, authorization }) => method === 'POST' && authorization?.includes(patientRecord.accesstoken),
  );
  assert.equal(orderRequests.length, 1);

  beginStep('The pharmacist has received what the patient entered, and asks for the payment');
  const setStatus = (status: number) => sandbox.post<OrderRecord>(`/orders/${orderid}/status`, { status });
  const order = await setStatus(orderStatus.awaitingPayment);
  await waitForHeading('Please pay for your order');
  // The order is reduced to the values that the patient entered, so other fields can't disturb the
  // comparison. Of the ID photos, only the number is checked.
  const receivedOrder = {
    prescriptions: order.prescriptions?.map((prescription) => [prescription.uploadid, prescription.remarks]),
    items: order.orderData?.map(({ quantity, name }) => [quantity, name]),
    street: order.address?.street,
    idCount: order.ids?.length,
  };
  assert.deepEqual(receivedOrder, {
    prescriptions: [[uploadid, 'Only the Losartan']],
    items: [[10, 'Paracetamol']],
    street: '46 Timog Avenue',
    idCount: 1,
  });

  beginStep('The patient pays and gets the medicines');
  // Two decimals are the minimum, so an amount of 85 is expected as "85.00".
  const total = order.amount?.toLocaleString('en', { minimumFractionDigits: 2 });
  await payOnPage(page, () => press('Pay for Order'), `₱${total}`);
  await waitForHeading('Your order is confirmed');
  // The heading for this status must appear before the next status is set, or the page could skip
  // from confirmed to delivered and the wait below would fail.
  await setStatus(orderStatus.delivering);
  await waitForHeading('Your order is now on its way to you!');
  await setStatus(orderStatus.done);
  await waitForHeading('Your order has been delivered');
  await takeScreenshot('8-delivered');
}
