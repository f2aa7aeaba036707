/*
 * Tests the Services tab and its order card through the rendered page, the navigation state and
 * the shared store. The tests of the tab start from a reset store and a new sign-in, and use the
 * sandbox to change orders or make requests slow or faulty while the tab is open. Views are opened
 * either with a press on the menu or through route params, which also fetches the orders again.
 * The table at the end renders single cards without the tab and compares their whole text.
 */
import { useRoute } from '@react-navigation/native';
import { waitForRoute } from '@test/openApp';
import { openComponent } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';
import { Unread } from '@/modules/messaging/unreadSlice';
import { type OrderItem, unreadIDs } from '@/modules/orders/provider/orderLists';

import { BookedServicesCard } from './BookedServicesCard';
import { ServicesTabNavigator } from './ServicesTabNavigator';

/**
 * The tab gets the route of the screen it is rendered in, so params that are set through
 * `navigationRef` reach it like those of a real navigation.
 */
const openTab = () => openComponent(() => <ServicesTabNavigator route={useRoute<never>()} />);
const pressView = (name: RegExp) => userEvent.click(screen.getByRole('tab', { name }));
/** Requests a view as another screen would. */
const requestView = (viewName: string) =>
  act(() => navigationRef.setParams({ screen: `Flow__Services/${viewName}` } as never));

beforeEach(async () => {
  store.dispatch({ type: 'system/reset' });
  await signIn();
});

it('opens the guide of the pharmacy before its first use, and searches for the doctors of a medical service', async () => {
  openTab();
  await press('Order from VX Pharmacy');
  await waitForRoute('Modal__GenericInstructionModal', { __modifierKey: 'Order/Pharmacy' });
  // The guide covers the first press only, so the test goes back to the tiles before it presses
  // the next one.
  act(() => navigationRef.goBack());
  await press('Medical Certificates');
  await waitForRoute('Flow__NativeBooking/SearchResults', { searchText: 'Medical Certificates' });
  // The search text is only the name of the service. The filter in the store shows that the
  // service itself was selected.
  expect(store.getState().Booking.filters.serviceIds).toMatchObject([{ uri: 'medical-certificates' }]);
});

it('counts a completed order as unread until the patient opens the past orders', async () => {
  openTab();
  requestView('Ongoing');
  await screen.findByRole('button', { name: 'Pay' });
  const order = store.getState().Delivery.allOrders.data?.find(({ status }) => status === 4);
  await sandbox.post(`/orders/${order?.orderid}/status`, { status: 6 });
  // The view is already open, so this only fetches the orders again. It works a second time
  // because the tab removes `screen` from its params after each request.
  requestView('Ongoing');
  await screen.findByRole('tab', { name: /^Past\s*1$/ });
  await pressView(/^Past/);
  // A string has to match the whole name, so this fails if a count is still shown after the label.
  screen.getByRole('tab', { name: 'Past' });
});

it('counts only the new order as unread if the patient opens the list before the orders are loaded', async () => {
  const readOrderCount = 4;
  const unreadCount = { [unreadIDs.ONGOING]: 1 };
  // Sets up unread data without orders, as after a restart in which only the counts were kept.
  store.dispatch(Unread.updateUnreadData({ unreadCount, lastReadItem: { [unreadIDs.ONGOING]: readOrderCount } }));
  // The delay makes sure that the press below happens while the orders are still missing.
  await sandbox.addFault({ path: '/api/medicine/account/orders', delay: 500 });
  openTab();
  await pressView(/^Ongoing/);
  await screen.findAllByRole('button', { name: 'Pay' });
  // The count stays at 1 because `changeView` skips `markAsRead` until the orders are loaded.
  // Otherwise it would save a read count of 0, and all fetched orders would become unread.
  screen.getByRole('tab', { name: /^Ongoing\s*1$/ });
});

it('does not ask for a payment again that the patient made on another screen', async () => {
  openTab();
  requestView('Ongoing');
  const [payButton] = await screen.findAllByRole('button', { name: 'Pay' });
  const { orderid } = store.getState().Delivery.allOrders.data?.find(({ status }) => status === 8) ?? {};
  await userEvent.click(payButton as HTMLElement);
  // Searches the values by `orderid`, so the test doesn't depend on the keys of `orderData`.
  const findStoredOrder = () =>
    Object.values(store.getState().Delivery.orderData).find((order) => order.orderid === orderid);
  // Waits until the opened screen has stored the unpaid order. The payment after it is then a
  // change that the app has to notice by itself.
  await waitFor(() => expect(findStoredOrder()).toMatchObject({ status: 8 }));
  await sandbox.post(`/payments/${orderid}/pay`);
  await waitFor(() => expect(findStoredOrder()).toMatchObject({ status: 4 }));
  act(() => navigationRef.goBack());
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Pay' })).toBeNull());
});

it('shows an error instead of an empty state when the orders can’t be loaded', async () => {
  // The fault outlasts repeated requests. It is deleted before the press on the retry button,
  // which could otherwise fail as well.
  await sandbox.addFault({ path: '/api/medicine/account/orders', status: 500, times: 9 });
  openTab();
  requestView('Ongoing');
  await screen.findByText('Your orders could not be loaded.');
  await sandbox.delete('/faults');
  await press('Try again');
  await screen.findByRole('button', { name: 'Pay' });
});

it('shows that the orders may be outdated when a refresh fails', async () => {
  openTab();
  requestView('Ongoing');
  await screen.findByRole('button', { name: 'Pay' });
  await sandbox.addFault({ path: '/api/medicine/account/orders', status: 500, times: 9 });
  requestView('Ongoing');
  // The message may take much longer than the default timeout of one second, so this waits up to
  // 20 seconds.
  await screen.findByText('Your latest orders could not be loaded.', undefined, { timeout: 20_000 });
  // The orders from the first load have to stay visible next to the error, so this checks at once
  // without waiting.
  screen.getByRole('button', { name: 'Pay' });
  await sandbox.delete('/faults');
  await press('Try again');
  await waitFor(() => expect(screen.queryByRole('alert')).toBeNull());
});

it('searches the past orders, and opens the rating form of an order', async () => {
  openTab();
  requestView('Past');
  await userEvent.type(await screen.findByPlaceholderText('Search past services'), 'devudor');
  // The search starts 500 ms after the last key press, so the pharmacy's orders are still listed
  // at first.
  await waitFor(() => expect(screen.queryAllByText('Tessaline Pharmacy', { exact: false })).toEqual([]));
  await sandbox.addFault({ path: '/api/survey/', status: 400 });
  await press('Rate Order');
  await screen.findByText(/error with submitting your rating/);
  // The first press ended in an error. The second one shows that the button can be used again and
  // requests the survey anew.
  await press('Rate Order');
  await waitForRoute('FormScreen', { formType: 'PharmacyOrderRating', ratings: null });
});

/**
 * With this status, a due payment depends on the payment status and type, so the first three rows
 * of the table differ only in `paymenttype`.
 */
const pharmacyOrder = { ordertype: 'medicine', partnercode: 'didazedizu', status: 2, paymentstatus: 'unpaid' };
/**
 * The rows use 1 for a survey that is no longer pending and 2 for an expired one, which hides the
 * buttons.
 */
const completedWithSurvey = (surveyStatus: number) => ({
  status: 6,
  surveyinfo: { surveyid: 's', status: surveyStatus },
});
/** Each patient is a list of test ids. */
const createHomeService = (...patients: string[][]) => ({
  ordertype: 'homeservicelabs',
  partnercode: 'vxhomeservicelabs',
  orderData: patients.map((testIds) => ({ orderData: testIds.map((testId) => ({ testId, name: `Test ${testId}` })) })),
});

// `textContent` joins the texts without spaces, hence "Order Creationtoday". A `$` shows that no
// button follows, and a `^` that the title comes first. In the last row, 01:00 UTC is 09:00 in the
// Philippines, and the end is one hour later at 10:00. The time zone note is optional in the
// pattern.
it.each<[Partial<OrderItem>, RegExp]>([
  [{ ...pharmacyOrder, paymenttype: 'paymentlink' }, /PharmacyPay$/],
  [{ ...pharmacyOrder, paymenttype: 'gcash' }, /Send Proof of Payment$/],
  [{ ...pharmacyOrder, paymenttype: 'cod' }, /Order Creationtoday$/],
  [{ ...pharmacyOrder, status: 8, isAccountThatOrdered: false }, /Order Creationtoday$/],
  [{ ...pharmacyOrder, ...completedWithSurvey(1) }, /todayReport IssueReorder$/],
  [{ ...pharmacyOrder, ...completedWithSurvey(2) }, /today$/],
  [
    { ordertype: 'diagnostics', partnercode: 'variro', firstname: 'Ana', ...completedWithSurvey(1) },
    /Patient NameAnaView Rating$/,
  ],
  [{ ordertype: 'medicine', partnercode: 'devudor' }, /via Devudor Delivery/],
  [createHomeService(['A'], ['A']), /^Test Avia/],
  [createHomeService(['A', 'B']), /^Home Servicevia/],
  [createHomeService(['1234']), /^Home Servicevia/],
  [
    { ordertype: 'hpexpress', timeOfAppointment: '2030-01-14T01:00:00Z' },
    /Jan 14, 2030, 09:00\sAM - 10:00\sAM( \(PH\stime\))?$/,
  ],
])('shows the order %j with the text %s', (order, expectedText) => {
  // The fields of the row come last, so they can replace a default, as `isAccountThatOrdered:
  // false` does in the fourth row.
  const item = { orderid: '1', datestring: 'today', isAccountThatOrdered: true, ...order };
  const { container } = openComponent(() => <BookedServicesCard item={item} />);
  expect(container.textContent).toMatch(expectedText);
});
