import { installFakeClock } from '@test/clock';
import { control } from '@test/control';
import { goTo, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';
import { BasketService } from '@/modules/orders/basket/service';
import { OrdersService } from '@/modules/orders/OrdersService';
import type { OrderRecord } from '@/modules/orders/schemas';

const route = 'Pharmacy/OrderScreen';
let orders: OrderRecord[];
let token: string;
const inStatus = (wanted: number) =>
  orders.find(({ partnercode, status }) => partnercode === 'didazedizu2' && status === wanted)?.orderid;
const pathOf = (orderid?: string) => `/api/medicine/account/orders/${orderid}`;

beforeEach(async () => {
  store.dispatch({ type: 'system/reset' });
  ({ token } = (await signIn()).records.own);
  orders = await OrdersService.getOrders();
});

it('never makes up an order that it could not load, and starts afresh for another one', async () => {
  const orderid = inStatus(8);
  await control.fault({ path: pathOf(orderid), status: 200, body: { result: 0 } });
  openRoute(route, { orderid });
  await press('Try again');
  await screen.findByRole('button', { name: 'Pay for Order' });

  act(() => navigationRef.setParams({ orderid: inStatus(4) } as never));
  expect(screen.queryByText('Cancel order')).toBeNull();
  await screen.findByText('Your order is confirmed');
});

it.each([
  [1, /Estimated Total Amount TBD/],
  [11, /Estimated Total Amount TBD/],
  [-6, /Total Amount ₱--/],
])('tells no sum of an order that was never priced, in the status %d', async (status, summary) => {
  const [order] = orders;
  const body = { ...order, status, amount: 0, subtotal: 0, deliveryfee: 0, prescriptions: [], orderData: [] };
  await control.fault({ path: pathOf(order?.orderid), status: 200, body });
  openRoute(route, { orderid: order?.orderid });
  await press(summary);
  expect(screen.queryByText(/₱0.00/)).toBeNull();
});

it.each([4, 5])('asks for the cash that is due at the door, in the status %d', async (status) => {
  const orderid = orders.find(({ paymenttype }) => paymenttype === 'cod')?.orderid;
  await control.post(`/orders/${orderid}/status`, { status });
  openRoute(route, { orderid });
  await screen.findByText(/Please (pay|prepare payment of) ₱911.50/);
  expect(screen.queryByText(/(has|have) been (received|paid)/)).toBeNull();
});

it('names the branch of an order that is picked up there', async () => {
  const [order] = orders;
  const body = { ...order, fulfillmentmode: 'pickup', branchName: 'Quiapo' };
  await control.fault({ path: pathOf(order?.orderid), status: 200, body });
  openRoute(route, { orderid: order?.orderid });
  await screen.findByText('Quiapo');
  screen.getByText('Pick-Up Branch');
  expect(screen.queryByText('Delivering To')).toBeNull();
});

it('leads to the pharmacist with an order in a status that it does not know', async () => {
  const [order] = orders;
  await control.fault({ path: pathOf(order?.orderid), status: 200, body: { ...order, status: 55 } });
  openRoute(route, { orderid: order?.orderid });
  await screen.findByText(/unable to provide you accurate information/);
  await press('Chat with your Pharmacist');
  await waitForRoute('Flow__Chat/OrderChatScreen');
});

it('catches up with an event that came during a fetch', async () => {
  const orderid = inStatus(8);
  const tell = () =>
    control.post('/socket/emit', { token, event: 'order message', payload: { orderid, type: 'orderstatus' } });
  openRoute(route, { orderid });
  await screen.findByText('Please pay for your order');
  await waitFor(async () => expect(await control.get('/socket/joined')).toContain(token));

  const fetches = async () => (await control.calls(pathOf(orderid))).length;
  const before = await fetches();
  await control.fault({ path: pathOf(orderid), status: 500, delay: 500 });
  await tell();
  await waitFor(async () => expect(await fetches()).toBe(before + 1));
  await control.post(`/orders/${orderid}/status`, { status: -7, reason: 'None left.' });
  await tell();
  await screen.findByText('Reason: None left.');
});

it('follows an unpaid order into processing, and its chat confirms no payment', async () => {
  const orderid = inStatus(8);
  openRoute(route, { orderid });
  await screen.findByText('Please pay for your order');
  await waitFor(async () => expect(await control.get('/socket/joined')).toContain(token));
  await control.post(`/orders/${orderid}/status`, { status: 2 });
  await press('Chat with your Pharmacist');
  await screen.findAllByText('Our pharmacist will now process your order.');
  expect(screen.queryByText(/payment has been confirmed/)).toBeNull();
});

it('prepares a paid order that is processed, and lets nobody cancel it', async () => {
  const orderid = inStatus(8);
  await control.post(`/payments/${orderid}/pay`);
  await control.post(`/orders/${orderid}/status`, { status: 2 });
  openRoute(route, { orderid });
  await screen.findByText('Your order is confirmed');
  await screen.findByText(/^Total Amount ₱/);
  expect(screen.queryByText('Cancel order')).toBeNull();
  await press('Chat with your Pharmacist');
  await screen.findAllByText(/payment has been confirmed/);
});

it('looks again by itself after a payment that it could not see, and asks for none until then', async () => {
  const orderid = inStatus(8);
  openRoute(route, { orderid });
  await screen.findByRole('button', { name: 'Pay for Order' });
  await goTo('Pharmacy/Basket');
  await control.post(`/payments/${orderid}/pay`);
  await control.fault({ path: pathOf(orderid), status: 500 });
  installFakeClock();
  act(() => navigationRef.goBack());
  await screen.findByText(/Your payment status could not be loaded/);
  expect(screen.getByRole('button', { name: 'Pay for Order' })).toHaveAttribute('aria-busy', 'true');
  await screen.findByRole('button', { name: 'Chat with your Pharmacist' });
});

it('shows a file that was ordered whole beside a medicine, and reorders it so', async () => {
  const { uploadid } = await control.post<{ uploadid: string }>(`/records/${token}/files`, { kind: 'prescription' });
  const { prescriptionid } = await BasketService.addPrescription({ uploadid, token, source: 'brv', partial: false });
  await BasketService.addItemToBasket({ name: 'Cough syrup' }, 2, prescriptionid);
  const delivery = { partnercode: 'didazedizu2', address: { city: 'Quezon City' } };
  const { orderid = '' } = await BasketService.checkout(delivery, (await BasketService.getBasket()).basket);
  openRoute(route, { orderid });
  await press(/^Order Details/);
  screen.getByText('All items listed will be promptly ordered.');
  screen.getByText('Cough syrup');

  await control.post(`/orders/${orderid}/status`, { status: 6 });
  await act(() => BasketService.reorder(orderid));
  expect(store.getState().Pharmacy.basket.prescriptions).toMatchObject([
    { uploadid, partial: false, items: [{ name: 'Cough syrup', quantity: 2 }] },
  ]);
});

it('rates, reports and reorders a delivered order', async () => {
  const orderid = inStatus(6);
  openRoute(route, { orderid });
  await press('Rate Order');
  await userEvent.click(screen.getByRole('radio', { name: '4 stars' }));
  await screen.findByText('Rating successfully sent');
  await waitFor(() => expect(screen.getByRole('radio', { name: '1 star' })).toHaveAttribute('aria-disabled', 'true'));

  await press('Report Issue');
  await userEvent.type(await screen.findByRole('textbox'), 'Late');
  await press('Send');
  await screen.findByText('Report sent. Thank you for your feedback!');
  expect(await control.get('/reports')).toContainEqual(expect.objectContaining({ orderid, remarks: 'Late' }));

  // Coming back from the report has started a fetch.
  await userEvent.click(await screen.findByRole('button', { name: 'Reorder', busy: false }));
  await waitForRoute('Pharmacy/Basket');
  expect(store.getState().Pharmacy.basketCount).toBe(3);
});
