import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { screen, waitFor } from '@testing-library/react';

import { store } from '@/core/store/store';
import { OrdersService } from '@/modules/orders/OrdersService';

let token: string;
beforeEach(async () => {
  store.dispatch({ type: 'system/reset' });
  const account = await signIn();
  token = account.records.own.token;
});

async function openOrder(partnerCode: string, status: number) {
  const orders = await OrdersService.getOrders();
  const orderid = orders.find(({ partnercode }) => partnercode === partnerCode)?.orderid;
  await sandbox.post(`/orders/${orderid}/status`, { status });
  openRoute('Flow__MedicineOrders/OrderDetailsV3', { orderid });
  return orderid;
}

it.each([
  ['didazedizu', 8, ['Send Proof of Payment', 'Cancel Order', 'Total Payment Amount'], ['Report Issue']],
  ['didazedizu', 1, ['Message Pharmacists', 'Thanks for ordering!'], ['Total Payment Amount']],
  ['didazedizu', -6, ['Report Issue'], ['Cancel Order', 'Thanks for ordering!']],
  ['didazedizu2', 8, ['Report Issue', 'Added Prescription'], ['Send Proof of Payment']],
  ['devudor', 4, ['Pick-Up', 'Cancel Order'], ['Redemption Code Details', 'Delivery Details']],
  ['devudor', 6, ['Redemption Code Details', 'Thanks for ordering!'], ['Pick-Up', 'Cancel Order']],
])('shows the details and buttons for an order of %s in status %i', async (partnerCode, status, shown, hidden) => {
  await openOrder(partnerCode, status);
  for (const text of shown) await screen.findByText(text);
  for (const text of hidden) expect(screen.queryByText(text)).toBeNull();
});

it('explains why a confirmed order can’t be cancelled', async () => {
  await openOrder('didazedizu', 4);
  await press('Cancel Order');
  await screen.findByText('Your order is already processing and can’t be cancelled.');
  await waitForRoute('Flow__MedicineOrders/OrderDetailsV3');
});

it('shows a change that was announced while a request was in flight', async () => {
  const orderid = await openOrder('didazedizu', 8);
  await screen.findByText('Send Proof of Payment');
  await waitFor(async () => expect(await sandbox.get('/socket/joined')).toContain(token));
  const path = `/api/medicine/account/orders/${orderid}`;
  const countRequests = async () => (await sandbox.getRequests(path)).length;
  const announceChange = () =>
    sandbox.post('/socket/emit', { token, event: 'order message', payload: { orderid, type: 'orderstatus' } });

  const previousRequests = await countRequests();
  await sandbox.addFault({ path, status: 500, delay: 500 });
  await announceChange();
  await waitFor(async () => expect(await countRequests()).toBe(previousRequests + 1));
  await sandbox.post(`/orders/${orderid}/status`, { status: -6 });
  await announceChange();
  await screen.findByText('Report Issue');
});
