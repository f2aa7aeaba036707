/*
 * Tests the order screen through its interface while a sandbox plays the server. Each test starts
 * with a reset store, a new session and a freshly fetched list of orders. The tests then change an
 * order on the server or replace a response with `addFault`, open the screen and wait for the
 * resulting texts. Some of them also check the requests, the socket or the basket in the store.
 */
import { installFakeClock } from '@test/clock';
import { goTo, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';
import { BasketService } from '@/modules/orders/basket/service';
import { OrdersService } from '@/modules/orders/OrdersService';
import type { OrderRecord } from '@/modules/orders/schemas';

const routeName = 'Pharmacy/OrderScreen';
let orders: OrderRecord[];
let token: string;
/**
 * Takes the first order of this partner with the given status. Without a match the result is
 * undefined, and `getPath` would build a path that ends in "undefined".
 */
const findOrderID = (orderStatus: number) =>
  orders.find(({ partnercode, status }) => partnercode === 'didazedizu2' && status === orderStatus)?.orderid;
const getPath = (orderid?: string) => `/api/medicine/account/orders/${orderid}`;

beforeEach(async () => {
  // The store is a module-level object that outlives a single test, so it is reset before the new
  // session starts.
  store.dispatch({ type: 'system/reset' });
  const account = await signIn();
  token = account.records.own.token;
  orders = await OrdersService.getOrders();
});

it('shows an error instead of an order that can’t be loaded, and then opens another order', async () => {
  const orderid = findOrderID(8);
  // The HTTP status is 200, but the body holds no order. The screen therefore has to judge the
  // body as well as the status. The same path has to deliver the real order after "Try again".
  await sandbox.addFault({ path: getPath(orderid), status: 200, body: { result: 0 } });
  openRoute(routeName, { orderid });
  await press('Try again');
  await screen.findByRole('button', { name: 'Pay for Order' });

  // Changes the parameters of the screen that is already open, so the same screen has to switch
  // orders. The next check doesn't wait: the cancel button of the first order must be gone at
  // once, not just after the second order has loaded.
  act(() => navigationRef.setParams({ orderid: findOrderID(4) } as never));
  expect(screen.queryByText('Cancel order')).toBeNull();
  await screen.findByText('Your order is confirmed');
});

// A zero amount has two meanings here. In statuses 1 and 11 the bill is still to come, so the
// total is an estimate and reads "TBD". In status -6 no estimate is shown, and the price
// placeholder "₱--" appears instead.
it.each([
  [1, /Estimated Total Amount TBD/],
  [11, /Estimated Total Amount TBD/],
  [-6, /Total Amount ₱--/],
])('shows no amount for an order in status %d that was never priced', async (status, summaryText) => {
  const [order] = orders;
  // Prices, prescriptions and products are all emptied, because the screen would otherwise
  // estimate a total from the products.
  const body = { ...order, status, amount: 0, subtotal: 0, deliveryfee: 0, prescriptions: [], orderData: [] };
  await sandbox.addFault({ path: getPath(order?.orderid), status: 200, body });
  openRoute(routeName, { orderid: order?.orderid });
  // The pressed summary is the header of the collapsed box. Opening it adds the subtotal rows, so
  // the next check covers their amounts too.
  await press(summaryText);
  expect(screen.queryByText(/₱0.00/)).toBeNull();
});

// The pattern accepts two wordings, since the statuses take their subtitles from different texts.
// The last check makes sure that a cash order never claims to be paid in these statuses.
it.each([4, 5])('asks for the cash payment on delivery in status %d', async (status) => {
  const orderid = orders.find(({ paymenttype }) => paymenttype === 'cod')?.orderid;
  await sandbox.post(`/orders/${orderid}/status`, { status });
  openRoute(routeName, { orderid });
  await screen.findByText(/Please (pay|prepare payment of) ₱911.50/);
  expect(screen.queryByText(/(has|have) been (received|paid)/)).toBeNull();
});

it('shows the pick-up branch instead of a delivery address', async () => {
  const [order] = orders;
  const body = { ...order, fulfillmentmode: 'pickup', branchName: 'Quiapo' };
  await sandbox.addFault({ path: getPath(order?.orderid), status: 200, body });
  openRoute(routeName, { orderid: order?.orderid });
  await screen.findByText('Quiapo');
  // This needs no waiting, because the branch name found before it shows that the order has been
  // rendered.
  screen.getByText('Pick-Up Branch');
  expect(screen.queryByText('Delivering To')).toBeNull();
});

it('offers a chat with the pharmacist if the status of the order is unknown', async () => {
  const [order] = orders;
  // `OrderText` has no case for 55, so the order gets the closing text after the switch.
  await sandbox.addFault({ path: getPath(order?.orderid), status: 200, body: { ...order, status: 55 } });
  openRoute(routeName, { orderid: order?.orderid });
  await screen.findByText(/unable to provide you accurate information/);
  await press('Chat with your Pharmacist');
  await waitForRoute('Flow__Chat/OrderChatScreen');
});

it('shows a change that was announced while a request was in flight', async () => {
  const orderid = findOrderID(8);
  // The event names the order and the kind of change but not the new status, so the screen has to
  // fetch the order to learn it.
  const announceChange = () =>
    sandbox.post('/socket/emit', { token, event: 'order message', payload: { orderid, type: 'orderstatus' } });
  openRoute(routeName, { orderid });
  await screen.findByText('Please pay for your order');
  // An event that is emitted before the socket has joined would reach nobody, so the test waits
  // for the token to be listed.
  await waitFor(async () => expect(await sandbox.get('/socket/joined')).toContain(token));

  const countRequests = async () => (await sandbox.getRequests(getPath(orderid))).length;
  // Opening the screen has already caused requests, so the test compares with this count and not
  // with zero.
  const previousRequests = await countRequests();
  // The delay keeps the next request open long enough for a second announcement. Because that
  // request also fails, the new status can only come from a later one.
  await sandbox.addFault({ path: getPath(orderid), status: 500, delay: 500 });
  await announceChange();
  // The status must not change before the delayed request has started. Otherwise the test would no
  // longer cover a change that arrives during a request.
  await waitFor(async () => expect(await countRequests()).toBe(previousRequests + 1));
  await sandbox.post(`/orders/${orderid}/status`, { status: -7, reason: 'None left.' });
  await announceChange();
  await screen.findByText('Reason: None left.');
});

it('updates an unpaid order when it is processed, and does not confirm a payment in the chat', async () => {
  const orderid = findOrderID(8);
  openRoute(routeName, { orderid });
  await screen.findByText('Please pay for your order');
  // The status is changed after the socket has joined, so that the change happens while the app is
  // listening.
  await waitFor(async () => expect(await sandbox.get('/socket/joined')).toContain(token));
  await sandbox.post(`/orders/${orderid}/status`, { status: 2 });
  await press('Chat with your Pharmacist');
  // Accepts several matches, whereas `findByText` would fail if the sentence appeared more than
  // once.
  await screen.findAllByText('Our pharmacist will now process your order.');
  expect(screen.queryByText(/payment has been confirmed/)).toBeNull();
});

it('shows a paid order in processing as confirmed, without a cancel button', async () => {
  const orderid = findOrderID(8);
  // The previous test sets the same status 2 without a payment and gets the text for processing.
  // The payment alone makes the difference here, so the order has to appear as confirmed.
  await sandbox.post(`/payments/${orderid}/pay`);
  await sandbox.post(`/orders/${orderid}/status`, { status: 2 });
  openRoute(routeName, { orderid });
  await screen.findByText('Your order is confirmed');
  // The anchor at the start excludes "Estimated Total Amount", which would mean that the bill is
  // still awaited.
  await screen.findByText(/^Total Amount ₱/);
  expect(screen.queryByText('Cancel order')).toBeNull();
  await press('Chat with your Pharmacist');
  await screen.findAllByText(/payment has been confirmed/);
});

it('disables the payment button after a payment until the order has been fetched again', async () => {
  const orderid = findOrderID(8);
  openRoute(routeName, { orderid });
  await screen.findByRole('button', { name: 'Pay for Order' });
  await goTo('Pharmacy/Basket');
  // The payment happens while another screen is in front. The order screen still holds the unpaid
  // order when the patient returns, and the fault makes fetching it fail.
  await sandbox.post(`/payments/${orderid}/pay`);
  await sandbox.addFault({ path: getPath(orderid), status: 500 });
  installFakeClock();
  act(() => navigationRef.goBack());
  await screen.findByText(/Your payment status could not be loaded/);
  // The button must stay busy although an error is shown. If it were enabled, the patient could
  // pay a second time for an order that is already paid.
  expect(screen.getByRole('button', { name: 'Pay for Order' })).toHaveAttribute('aria-busy', 'true');
  await screen.findByRole('button', { name: 'Chat with your Pharmacist' });
});

it('shows and reorders a whole prescription together with an additional medicine', async () => {
  const { uploadid } = await sandbox.post<{ uploadid: string }>(`/records/${token}/files`, { kind: 'prescription' });
  const { prescriptionid } = await BasketService.addPrescription({ uploadid, token, source: 'brv', partial: false });
  // The prescription id attaches the syrup to the prescription, so it is ordered in addition to
  // the whole prescription and not as a separate product.
  await BasketService.addItemToBasket({ name: 'Cough syrup' }, 2, prescriptionid);
  const delivery = { partnercode: 'didazedizu2', address: { city: 'Quezon City' } };
  const { orderid = '' } = await BasketService.checkout(delivery, (await BasketService.getBasket()).basket);
  openRoute(routeName, { orderid });
  await press(/^Order Details/);
  // This sentence appears even though the prescription has an item. The syrup has no `matchType`
  // yet, so the medicines of the prescription still count as unlisted.
  screen.getByText('All items listed will be promptly ordered.');
  screen.getByText('Cough syrup');

  await sandbox.post(`/orders/${orderid}/status`, { status: 6 });
  await act(() => BasketService.reorder(orderid));
  // The new basket must keep the same upload, still as a whole prescription, and the syrup with
  // its quantity of 2.
  expect(store.getState().Pharmacy.basket.prescriptions).toMatchObject([
    { uploadid, partial: false, items: [{ name: 'Cough syrup', quantity: 2 }] },
  ]);
});

it('rates, reports and reorders a delivered order', async () => {
  const orderid = findOrderID(6);
  openRoute(routeName, { orderid });
  await press('Rate Order');
  await userEvent.click(screen.getByRole('radio', { name: '4 stars' }));
  await screen.findByText('Rating successfully sent');
  // Checks a star other than the chosen one, because the whole row has to be locked once the
  // rating is stored.
  await waitFor(() => expect(screen.getByRole('radio', { name: '1 star' })).toHaveAttribute('aria-disabled', 'true'));

  await press('Report Issue');
  await userEvent.type(await screen.findByRole('textbox'), 'Late');
  await press('Send');
  await screen.findByText('Report sent. Thank you for your feedback!');
  expect(await sandbox.get('/reports')).toContainEqual(expect.objectContaining({ orderid, remarks: 'Late' }));

  // The screen fetches the order again after the report form closes. Until then, the button is busy.
  await userEvent.click(await screen.findByRole('button', { name: 'Reorder', busy: false }));
  await waitForRoute('Pharmacy/Basket');
  expect(store.getState().Pharmacy.basketCount).toBe(3);
});
