import assert from 'node:assert/strict';

import type { OrderRecord } from '@/modules/orders/schemas';

import type { Journey } from '../journey.ts';
import { payOnPage } from '../steps/payOnPage.ts';

/** The chat of a medicine order, from the greeting to the delivery. */
export async function travel({ page, start, goTo, control, picture }: Journey) {
  const press = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).last().click();
  const chat = page.getByRole('log');
  const look = async (name: string, words: string | RegExp) => {
    await chat.getByText(words).last().waitFor();
    // Once the list has scrolled to its end.
    await page.waitForTimeout(600);
    await picture(name);
  };
  const account = await control.newAccount();
  const { token } = account.records.own;
  const { uploadid } = await control.post<{ uploadid: string }>(`/records/${token}/files`, { kind: 'prescription' });
  await control.post('/flags', { app_vxpharmacyv35: true });
  await page.context().grantPermissions(['camera', 'microphone']);
  await start(account);

  await goTo('Modal__GenericInstructionModal', {
    __modifierKey: 'Order/Pharmacy',
    prescriptionDetails: { uploadid, token },
  });
  await press('Skip');
  await page.getByLabel('Quantity of Metformin').waitFor();
  await press('Continue to Customer Information');
  await press('Send to Pharmacist');
  await look('1-greeting', /^Hi Liza, we .*received your/);
  const [{ orderid, orderrefno } = {}] = await control.get<OrderRecord[]>(`/accounts/${account.accountid}/orders`);
  const order = `/orders/${orderid}`;

  await control.post(`${order}/next`);
  await page.getByLabel('Message', { exact: true }).fill('Please call before you come.');
  await press('Send');
  await look('2-pharmacist', /I’m Carla Reyes/);

  await control.post(`${order}/unavailable`);
  await press('Reply to Message');
  await press('Remove these items');
  await look('3-unavailable', /^• /);
  await control.post(`${order}/messages/maplink`);
  await press('Confirm Map Link');
  await look('4-place', 'Liza has confirmed the map link.');

  const { amount } = await control.post<OrderRecord>(`${order}/status`, { status: 8 });
  await look('5-bill', 'The total amount for your order is');
  await payOnPage(page, () => press('PAY FOR ORDER'), `₱${amount?.toLocaleString('en', { minimumFractionDigits: 2 })}`);
  await goTo('Tabbed');
  // The inbox asks for new orders only now and then, and at a start.
  await page.reload();
  await page.getByRole('tab', { name: /Messages/ }).click();
  await page.getByRole('button', { name: new RegExp(`${orderrefno}.*Your payment has been confirmed`) }).waitFor();
  await picture('6-inbox');
  await press(new RegExp(`${orderrefno}`));

  await control.post(`${order}/next`);
  await page.getByRole('button', { name: 'Track My Order' }).waitFor();
  await press('Attach a file');
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press('Photos')]);
  await chooser.setFiles(`${import.meta.dirname}/../../sandbox/samples/photo.jpg`);
  await page.getByRole('button', { name: 'remove', exact: true }).waitFor();
  await Promise.all([page.waitForResponse(/ordermessages.*attachment/), press('Send')]);
  await control.post(`${order}/messages/photo`);
  await look('7-photos', 'Sent an attachment');

  await control.post(`${order}/next`);
  await page.getByText('You can no longer send messages').waitFor();
  await look('8-delivered', /successfully delivered/);
  const said = await control.get<{ from: string; msg: string }[]>(`${order}/messages`);
  assert.deepEqual(
    said.filter(({ from }) => from === '1').map(({ msg }) => msg),
    ['', 'Liza has confirmed the map link.', 'Remove these items', 'Please call before you come.'],
  );
  await press('Reorder');
  await press('Yes, Continue');
  await page.getByText('Transaction added to basket successfully').waitFor();
}
