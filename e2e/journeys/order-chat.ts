/*
 * Drives one browser page and a sandbox server in turns: the page acts as the patient, while posts
 * to the sandbox play the pharmacist and move the order along. The order can't be addressed before
 * the patient has sent it, so its id is read from the sandbox after the greeting and then forms
 * the path of the later calls. A wait for visible text usually follows a change on the server,
 * which keeps the page and the sandbox in step. Near the end, the messages stored on the server
 * are compared with what the patient did in the page.
 */
import assert from 'node:assert/strict';

import type { OrderRecord } from '@/modules/orders/schemas';

import { orderStatus } from '../../sandbox/features/orders/orderStore.ts';
import type { JourneyContext } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';
import { sendFile } from '../steps/doctor.ts';
import { payOnPage } from '../steps/payOnPage.ts';

/**
 * A patient orders prescribed medicines. In the chat of the order, the patient removes unavailable medicines, confirms
 * the location, pays and waits for the delivery.
 */
export default async function orderInChat(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, openScreen, takeScreenshot } = journey;
  const { waitForText, waitForAnimations, pickFile } = createBasicSteps(page);
  // Taking the last match lets a name occur several times in the chat, where Playwright would
  // otherwise refuse to click. The exact option applies to strings only; a regular expression
  // matches by its own pattern.
  const press = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).last().click();
  const chat = page.getByRole('log');
  const waitForChatText = async (text: string | RegExp) => {
    await chat.getByText(text).last().waitFor();
    // Wait until the chat has scrolled to the new message.
    await waitForAnimations();
  };
  const account = await sandbox.createAccount();
  const { token: recordToken } = account.records.own;
  const { uploadid } = await sendFile(sandbox, recordToken, 'prescription');
  // The flag is set before the sign-in, so that it is already on when the order begins.
  await sandbox.post('/flags', { app_vxpharmacyv35: true });
  await page.context().grantPermissions(['camera', 'microphone']);

  beginStep('The patient orders the prescribed medicines, and the chat of the order opens');
  await startSignedIn(account);
  await openScreen('Modal__GenericInstructionModal', {
    __modifierKey: 'Order/Pharmacy',
    prescriptionDetails: { uploadid, token: recordToken },
  });
  await press('Skip');
  await page.getByLabel('Quantity of Metformin').waitFor();
  await press('Continue to Customer Information');
  await press('Send to Pharmacist');
  await waitForChatText(/^Hi Liza, we .*received your/);
  await takeScreenshot('1-greeting');

  beginStep('A pharmacist introduces herself, and the patient writes a message');
  // The first entry is taken as the order that was just sent. Its id addresses the order in the
  // sandbox, while its reference number finds it in the inbox later.
  const [order] = await sandbox.get<OrderRecord[]>(`/accounts/${account.accountid}/orders`);
  const orderPath = `/orders/${order?.orderid}`;
  const orderNumber = order?.orderrefno;
  await sandbox.post(`${orderPath}/next`);
  await page.getByLabel('Message', { exact: true }).fill('Please call before you come.');
  await press('Send');
  await waitForChatText(/I’m Carla Reyes/);
  await takeScreenshot('2-pharmacist');

  beginStep('Some medicines are unavailable, and the patient removes them');
  await sandbox.post(`${orderPath}/unavailable`);
  await press('Reply to Message');
  // This press also counts as a message of the patient: the same words appear in the list that is
  // checked near the end.
  await press('Remove these items');
  await waitForChatText(/^• /);
  await takeScreenshot('3-unavailable');

  beginStep('The pharmacist sends a map link, and the patient confirms the location');
  await sandbox.post(`${orderPath}/messages/maplink`);
  await press('Confirm Map Link');
  await waitForChatText('Liza has confirmed the map link.');
  await takeScreenshot('4-location');

  beginStep('The pharmacist asks for the payment, and the patient pays');
  // The amount comes from the answer to the status change, so the expected price is the server's
  // and not a number fixed in the test.
  const { amount } = await sandbox.post<OrderRecord>(`${orderPath}/status`, { status: orderStatus.awaitingPayment });
  await waitForChatText('The total amount for your order is');
  await takeScreenshot('5-bill');
  // At least two decimals are forced, so 1250.5 becomes "1,250.50" and not "1,250.5".
  const total = amount?.toLocaleString('en', { minimumFractionDigits: 2 });
  await payOnPage(page, () => press('PAY FOR ORDER'), `₱${total}`);

  beginStep('The inbox shows that the payment is confirmed, and leads back to the chat');
  await openScreen('Tabbed');
  // The inbox fetches new orders only rarely, but always after a restart of the app.
  await page.reload();
  await page.getByRole('tab', { name: /Messages/ }).click();
  // The order number in the pattern ties the confirmation to this order, so a message about
  // another one can't satisfy the wait.
  await page.getByRole('button', { name: new RegExp(`${orderNumber}.*Your payment has been confirmed`) }).waitFor();
  await takeScreenshot('6-inbox');
  await press(new RegExp(`${orderNumber}`));

  beginStep('The order is on its way, and the patient and the pharmacist send each other a photo');
  await sandbox.post(`${orderPath}/next`);
  await page.getByRole('button', { name: 'Track My Order' }).waitFor();
  await press('Attach a file');
  await pickFile('Photos', 'sandbox/samples/photo.jpg');
  await page.getByRole('button', { name: 'remove', exact: true }).waitFor();
  // The wait for the response starts together with the press, so a quick answer can't be missed.
  // The pharmacist's photo follows only after the upload has been answered.
  await Promise.all([page.waitForResponse(/ordermessages.*attachment/), press('Send')]);
  await sandbox.post(`${orderPath}/messages/photo`);
  await waitForChatText('Sent an attachment');
  await takeScreenshot('7-photos');

  beginStep('After the delivery, the patient can no longer write messages');
  await sandbox.post(`${orderPath}/next`);
  await waitForText('You can no longer send messages');
  await waitForChatText(/successfully delivered/);
  await takeScreenshot('8-delivered');

  beginStep('The pharmacist has received every message of the patient once');
  const messages = await sandbox.get<{ from: string; msg: string }[]>(`${orderPath}/messages`);
  const patientMessages = messages.filter(({ from }) => from === '1').map(({ msg }) => msg);
  // The list runs from the newest to the oldest message, so the text from the second step comes
  // last. The strict comparison covers length and order, which means that a message stored twice
  // fails here.
  assert.deepEqual(patientMessages, [
    '',
    'Liza has confirmed the map link.',
    'Remove these items',
    'Please call before you come.',
  ]);

  beginStep('The patient puts the medicines into the basket again');
  await press('Reorder');
  await press('Yes, Continue');
  await waitForText('Transaction added to basket successfully');
}
