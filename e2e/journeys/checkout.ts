import assert from 'node:assert/strict';

import type { OrderRecord } from '@/modules/orders/schemas';

import type { Journey } from '../journey.ts';
import { payOnPage } from '../steps/payOnPage.ts';

/** A doctor's prescription and a product are ordered with a discount ID, paid, delivered and rated. */
export async function travel({ page, start, goTo, control, picture }: Journey) {
  const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true, disabled: false }).first();
  const heading = (name: string) => page.getByRole('heading', { name });
  // Once what fades or slides has come to rest.
  const look = (name: string) => page.waitForTimeout(600).then(() => picture(name));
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
  await button('Skip').click();
  await page.getByLabel('Quantity of Metformin').waitFor();
  await goTo('Pharmacy/CatalogSearch', { searchTerm: 'paracetamol' });
  await button('Add to basket').click();
  await button('Basket, 4').click();
  await button('Continue to Customer Information').click();

  await button('Send to Pharmacist').waitFor();
  await look('1-checkout');
  await button(/IDs & Booklets/).click();
  await page.getByPlaceholder('Name on ID').fill('Lourdes Santos');
  await page.getByRole('radio', { name: 'Senior Citizen ID' }).click();
  await look('2-id-form');
  await button(/Upload ID Front/).click();
  await page.locator('video').waitFor();
  await button('Camera').click();
  await button('Take photo').click();
  await page.getByRole('img', { name: 'Chosen picture' }).waitFor();
  await button('Attach').click();
  await page.getByText('Picture of ID Front').waitFor();
  await button('Attach').click();
  await button(/1 SC ID/).click();
  await button('Add More').waitFor();
  await look('3-id-selector');
  await button('Attach Selected ID (1)').click();
  await button('Send to Pharmacist').waitFor();
  const place = await button(/\+63/).innerText();
  await page.mouse.move(180, 300);
  await page.mouse.wheel(0, 2000);
  await look('4-terms');

  const [reply] = await Promise.all([
    page.waitForResponse((one) => one.url().endsWith('/checkout') && one.request().method() === 'POST'),
    button('Send to Pharmacist').click(),
  ]);
  const { orderid } = await reply.json();
  await heading('Customer Information').waitFor({ state: 'hidden' });
  await goTo('Pharmacy/OrderScreen', { orderid });
  await heading('We have received your order').waitFor();
  await look('5-received');

  const pharmacistSets = async (status: number, title: string) => {
    const order = await control.post<OrderRecord>(`/orders/${orderid}/status`, { status });
    await heading(title).waitFor();
    return order;
  };
  const order = await pharmacistSets(8, 'Please pay for your order');
  assert.deepEqual(
    [order.prescriptions?.map((one) => [one.uploadid, one.orderData?.length]), order.orderData?.length],
    [[[uploadid, 3]], 1],
  );
  assert.match(JSON.stringify(order.ids), /Lourdes Santos.*idfront/);
  assert.ok(order.address?.street && place.includes(order.address.street));
  assert.ok(order.salesdiscount);
  await button(/^Order Details/).click();
  await button(/^IDs Attached/).click();
  await heading('Order Summary').evaluate((one) => one.scrollIntoView());
  await look('6-summary');
  await page.getByText('Service Fees').evaluate((one) => one.scrollIntoView());
  await look('7-ids-and-address');

  const total = order.amount?.toLocaleString('en', { minimumFractionDigits: 2 });
  await payOnPage(page, () => button('Pay for Order').click(), `₱${total}`);
  await heading('Your order is confirmed').waitFor();
  await pharmacistSets(5, 'Your order is now on its way to you!');
  await page.getByRole('img', { name: 'Step 4 of 5' }).scrollIntoViewIfNeeded();
  await look('8-on-its-way');
  await pharmacistSets(6, 'Your order has been delivered');
  await button('Rate Order').click();
  await page.getByRole('radio', { name: '4 stars' }).click();
  await page.getByText('Rating successfully sent').waitFor();
  await look('9-delivered');
}
