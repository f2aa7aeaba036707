import { type Journey, pictures } from '../journey.ts';

type Order = { orderid: string; ordertype: string; orderrefno: string };

/** A lab request becomes a coupon and a result; an express booking is paid, and its card kept as a picture. */
export async function travel({ page, start, goTo, control, picture }: Journey) {
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  const see = (words: string | RegExp) => page.getByText(words).filter({ visible: true }).first().waitFor();
  const keepCard = async (button: string, name: string) => {
    const [download] = await Promise.all([page.waitForEvent('download'), press(button)]);
    await download.saveAs(`${pictures}lab-orders-${name}.png`);
  };
  const account = await control.newAccount();
  const { token } = account.records.own;
  async function newest(kind: string) {
    const orders = await control.get<Order[]>(`/accounts/${account.accountid}/orders`);
    return orders.find(({ ordertype }) => ordertype === kind) as Order;
  }
  await control.post('/flags', { app_newhpcoupon: true });
  const file = await control.post<object>(`/records/${token}/files`, { kind: 'labRequest' });
  await start(account);

  await goTo('Flow__MedicineOrders/OrderTypeSwitch', { ...file, token });
  await see('Order this Prescription');
  await picture('1-switch');
  await press('Order Laboratory');
  await see('Choose location and lab request');
  await picture('2-place');
  await press('Ve-Vuvuziziz Branch');
  const request = await see(/^VV\d+$/).then(() => newest('diagnostics'));
  await picture('3-coupon');
  await keepCard('Save Screenshot', '4-saved-coupon');
  await control.post(`/orders/${request.orderid}/status`, { status: 6 });
  await press('Close');
  // Opened as the account's, the order is not among the fresh ones.
  await goTo('Flow__MedicineOrders/LabOrderDetails', { orderid: request.orderid });
  await see(/not all results are ready/);
  await see('Lab Test Results');
  await picture('5-result');

  const { orderid, orderrefno } = await newest('hpexpress');
  await goTo('Flow__MedicineOrders/OrderDetails_VXHPExpress', { orderid });
  const total = await page.getByText('Total', { exact: true }).locator('+ *').innerText();
  await picture('6-to-pay');
  const [tab] = await Promise.all([page.context().waitForEvent('page'), press('Pay Now')]);
  await tab.getByRole('button', { name: `Pay ${total}` }).click();
  await tab.getByRole('button', { name: 'Back to Tessaline' }).click();
  await see('Generating...');
  await control.moveClock(15_000);
  await goTo('Flow__MedicineOrders/OrderDetails_VXHPExpress', { orderid, fromPayment: true });
  await see(`ZR VV${orderrefno}`);
  await picture('7-confirmed');
  await keepCard('Save screenshot', '8-saved-card');
}
