/*
 * Takes an order from the basket to its rating. The patient acts in the page, while status changes
 * posted to the sandbox stand for the pharmacy and the delivery. The `orderid` from the checkout
 * response ties the two together. The first status change also returns the stored order, which is
 * compared with what the patient entered. The statuses must follow one another, and the order
 * screen has to show each before the next is set.
 */
import assert from 'node:assert/strict';

import type { OrderRecord } from '@/modules/orders/schemas';

import { orderStatus } from '../../sandbox/features/orders/orderStore.ts';
import type { JourneyContext } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';
import { sendFile } from '../steps/doctor.ts';
import { runAndWaitForResponse } from '../steps/events.ts';
import { payOnPage } from '../steps/payOnPage.ts';

/**
 * A patient orders prescribed medicines and a product, and attaches a photo of an ID card that gives a discount. Then
 * the patient pays for the order, gets it and rates it.
 */
export default async function orderFromBasket(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, openScreen, takeScreenshot } = journey;
  const { choose, waitForText, waitForAnimations } = createBasicSteps(page);
  // `exact` keeps "Attach" from matching "Attach Selected ID (1)", though it has no effect on
  // patterns. `disabled: false` makes a press wait until the app enables the button.
  const findButton = (name: string | RegExp) =>
    page.getByRole('button', { name, exact: true, disabled: false }).first();
  const findHeading = (name: string) => page.getByRole('heading', { name });
  const press = (buttonName: string | RegExp) => findButton(buttonName).click();
  const captureAfterAnimations = async (screenshotName: string) => {
    await waitForAnimations();
    await takeScreenshot(screenshotName);
  };
  const account = await sandbox.createAccount();
  const { token: recordToken } = account.records.own;
  const { uploadid } = await sendFile(sandbox, recordToken, 'prescription');
  await sandbox.post('/flags', { app_vxpharmacyv35: true });
  await page.context().grantPermissions(['camera', 'microphone']);

  beginStep('The patient puts the prescribed medicines and a product into the basket');
  await startSignedIn(account);
  await openScreen('Modal__GenericInstructionModal', {
    __modifierKey: 'Order/Pharmacy',
    prescriptionDetails: { uploadid, token: recordToken },
  });
  await press('Skip');
  await page.getByLabel('Quantity of Metformin').waitFor();
  await openScreen('Pharmacy/CatalogSearch', { searchTerm: 'paracetamol' });
  await press('Add to basket');
  // Three prescribed medicines plus the paracetamol. The assertions on the order check the same
  // split.
  await press('Basket, 4');
  await press('Continue to Customer Information');
  await findButton('Send to Pharmacist').waitFor();
  await captureAfterAnimations('1-checkout');

  beginStep('The patient photographs a senior citizen ID and adds it to the order');
  await press(/IDs & Booklets/);
  await page.getByPlaceholder('Name on ID').fill('Lourdes Santos');
  await choose(/Senior Citizen ID/);
  await captureAfterAnimations('2-id-form');
  await press(/Upload ID Front/);
  await page.locator('video').waitFor();
  await press('Camera');
  await press('Take photo');
  await page.getByRole('img', { name: 'Chosen picture' }).waitFor();
  // The first "Attach" accepts the photo, and the second one saves the ID. The text between them
  // shows that the form has the picture, so the second press doesn't hit the first button again.
  await press('Attach');
  await waitForText('Picture of ID Front');
  await press('Attach');
  await press(/1 SC ID/);
  await findButton('Add More').waitFor();
  await captureAfterAnimations('3-id-selector');
  await press('Attach Selected ID (1)');
  await findButton('Send to Pharmacist').waitFor();

  beginStep('The patient sends the order');
  // Read the address now, because this screen closes once the order is sent. It is compared with
  // the stored order later.
  const shownAddress = await findButton(/\+63/).innerText();
  await page.mouse.move(180, 300);
  await page.mouse.wheel(0, 2000);
  await captureAfterAnimations('4-terms');
  const { orderid } = await runAndWaitForResponse<{ orderid: string }>(page, '/checkout', () =>
    press('Send to Pharmacist'),
  );
  await findHeading('Customer Information').waitFor({ state: 'hidden' });
  await openScreen('Pharmacy/OrderScreen', { orderid });
  await findHeading('We have received your order').waitFor();
  await captureAfterAnimations('5-received');

  beginStep('The pharmacist has received the medicines, the discount ID and the address, and asks for the payment');
  // Returns the order as the sandbox holds it, so a status change also serves to read it.
  const setStatus = (status: number) => sandbox.post<OrderRecord>(`/orders/${orderid}/status`, { status });
  const order = await setStatus(orderStatus.awaitingPayment);
  await findHeading('Please pay for your order').waitFor();
  // Reduces each prescription to its id and its number of medicines. One prescription with 3
  // medicines gives `[[uploadid, 3]]`, so a lost medicine or an extra prescription fails the
  // comparison.
  const medicineCounts = order.prescriptions?.map((prescription) => [
    prescription.uploadid,
    prescription.orderData?.length,
  ]);
  assert.deepEqual(medicineCounts, [[uploadid, 3]]);
  // Products from the catalog are in the order's own `orderData`, apart from those of the
  // prescriptions.
  assert.equal(order.orderData?.length, 1);
  // Searching the JSON text finds the name and the picture of the front wherever they are nested,
  // as long as the name comes first.
  assert.match(JSON.stringify(order.ids), /Lourdes Santos.*idfront/);
  // The button shows more than the street, such as the phone number, so the street only has to be
  // part of its text.
  assert.ok(order.address?.street && shownAddress.includes(order.address.street));
  assert.ok(order.salesdiscount);
  await press(/^Order Details/);
  await press(/^IDs Attached/);
  await findHeading('Order Summary').evaluate((element) => element.scrollIntoView());
  await captureAfterAnimations('6-summary');
  await page.getByText('Service Fees').evaluate((element) => element.scrollIntoView());
  await captureAfterAnimations('7-ids-and-address');

  beginStep('The patient pays');
  // Formats the amount as the payment page is expected to show it: 1234.5 becomes "1,234.50".
  const total = order.amount?.toLocaleString('en', { minimumFractionDigits: 2 });
  await payOnPage(page, () => press('Pay for Order'), `₱${total}`);
  await findHeading('Your order is confirmed').waitFor();

  beginStep('The order is delivered, and the patient rates it');
  await setStatus(orderStatus.delivering);
  // Waiting here makes sure the app has shown the delivery before the next status replaces it.
  await findHeading('Your order is now on its way to you!').waitFor();
  await page.getByRole('img', { name: 'Step 4 of 5' }).scrollIntoViewIfNeeded();
  await captureAfterAnimations('8-on-its-way');
  await setStatus(orderStatus.done);
  await findHeading('Your order has been delivered').waitFor();
  await press('Rate Order');
  await choose('4 stars');
  await waitForText('Rating successfully sent');
  await captureAfterAnimations('9-delivered');
}
