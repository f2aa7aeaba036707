import assert from 'node:assert/strict';

import type { OrderRecord } from '@/modules/orders/schemas';

import type { Journey } from '../journey.ts';
import { basicSteps } from '../steps/basics.ts';
import { payOnPage } from '../steps/payOnPage.ts';

/** Without the basket: from the Services tab through the order form, to an order that is delivered. */
export async function travel({ page, start, control, picture }: Journey) {
  const press = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).first().click();
  const account = await control.newAccount();
  const { own } = account.records;
  const { uploadid } = await control.post<{ uploadid: string }>(`/records/${own.token}/files`, {
    kind: 'prescription',
  });
  await page.context().grantPermissions(['camera', 'microphone']);
  await start(account);

  await page.getByRole('tab', { name: 'Services' }).click();
  await page.getByRole('button', { name: 'Medical Certificates' }).waitFor();
  await picture('1-services');
  await press('Order from VX Pharmacy');
  await press(/^Skip/);

  await page.getByRole('button', { name: 'Add Prescription' }).waitFor();
  await picture('2-empty');
  await press('Add Prescription');
  await press('Add');
  await page.getByRole('checkbox', { name: 'Get all listed items' }).click();
  await page.getByPlaceholder(/^Enter which items/).fill('Only the Losartan');
  await page.getByLabel('Medicine 1', { exact: true }).fill('Paracetamol');
  await page.getByLabel('Quantity 1').fill('10 tablets');
  await picture('3-prescriptions');
  await press('Continue');

  await page.getByRole('radio', { name: 'PWD ID & Booklet' }).click();
  await picture('4-discounts');
  await page.getByRole('radio', { name: 'Senior Citizen ID' }).click();
  await press(/^Upload ID Front/);
  await press('Camera');
  await page.getByRole('button', { name: 'Take photo', disabled: false }).click();
  await press('Attach');
  await page.getByText('Picture of ID Front').waitFor();
  await press('Continue');

  await page.getByPlaceholder('Delivery Address').fill('46 Timog Avenue');
  await picture('5-delivery');
  await press(/Select City/);
  await page.getByRole('textbox').fill('Quezon City');
  await page
    .getByText(/^Quezon City/)
    .first()
    .click();
  await press('Select');
  await basicSteps(page).pinLocation();
  await page.getByRole('link', { name: 'Terms & Conditions' }).scrollIntoViewIfNeeded();
  await picture('6-pharmacy');
  const [reply] = await Promise.all([
    page.waitForResponse((one) => one.url().endsWith('/account/orders') && one.request().method() === 'POST'),
    page.getByRole('button', { name: 'Finish Order' }).dblclick(),
  ]);
  const { orderid } = await reply.json();
  await page.getByRole('heading', { name: 'We have received your order' }).waitFor();
  await picture('7-received');

  const pharmacistSets = async (status: number, name: string) => {
    const order = await control.post<OrderRecord>(`/orders/${orderid}/status`, { status });
    await page.getByRole('heading', { name }).waitFor();
    return order;
  };
  const order = await pharmacistSets(8, 'Please pay for your order');
  assert.deepEqual(
    {
      prescriptions: order.prescriptions?.map((one) => [one.uploadid, one.remarks]),
      items: order.orderData?.map(({ quantity, name }) => [quantity, name]),
      street: order.address?.street,
      ids: order.ids?.length,
    },
    {
      prescriptions: [[uploadid, 'Only the Losartan']],
      items: [[10, 'Paracetamol']],
      street: '46 Timog Avenue',
      ids: 1,
    },
  );
  const calls = await control.calls('/api/medicine/account/orders');
  assert.equal(
    calls.filter(({ method, authorization }) => method === 'POST' && authorization?.includes(own.accesstoken)).length,
    1,
  );

  const total = order.amount?.toLocaleString('en', { minimumFractionDigits: 2 });
  await payOnPage(page, () => press('Pay for Order'), `₱${total}`);
  await page.getByRole('heading', { name: 'Your order is confirmed' }).waitFor();
  await pharmacistSets(5, 'Your order is now on its way to you!');
  await pharmacistSets(6, 'Your order has been delivered');
  await picture('8-delivered');
}
