import { control } from '@test/control';
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { screen, waitFor } from '@testing-library/react';

import { store } from '@/core/store/store';
import { OrdersService } from '@/modules/orders/OrdersService';

let token: string;
beforeEach(async () => {
  store.dispatch({ type: 'system/reset' });
  ({ token } = (await signIn()).records.own);
});

async function open(partner: string, status: number) {
  const { orderid } = (await OrdersService.getOrders()).find(({ partnercode }) => partnercode === partner) ?? {};
  await control.post(`/orders/${orderid}/status`, { status });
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
])('shows an order of %s in status %i', async (partner, status, shown, hidden) => {
  await open(partner, status);
  for (const text of shown) await screen.findByText(text);
  for (const text of hidden) expect(screen.queryByText(text)).toBeNull();
});

it('tells why a confirmed order can’t be cancelled', async () => {
  await open('didazedizu', 4);
  await press('Cancel Order');
  await screen.findByText('Your order is already processing and can’t be cancelled.');
  await waitForRoute('Flow__MedicineOrders/OrderDetailsV3');
});

it('catches up with a change that came during a fetch', async () => {
  const orderid = await open('didazedizu', 8);
  await screen.findByText('Send Proof of Payment');
  await waitFor(async () => expect(await control.get('/socket/joined')).toContain(token));
  const path = `/api/medicine/account/orders/${orderid}`;
  const tell = () =>
    control.post('/socket/emit', { token, event: 'order message', payload: { orderid, type: 'orderstatus' } });

  const before = (await control.calls(path)).length;
  await control.fault({ path, status: 500, delay: 500 });
  await tell();
  await waitFor(async () => expect((await control.calls(path)).length).toBe(before + 1));
  await control.post(`/orders/${orderid}/status`, { status: -6 });
  await tell();
  await screen.findByText('Report Issue');
});
