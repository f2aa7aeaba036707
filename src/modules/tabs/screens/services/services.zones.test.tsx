import { useRoute } from '@react-navigation/native';
import { control } from '@test/control';
import { waitForRoute } from '@test/openApp';
import { openComponent } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';
import type { OrderItem } from '@/modules/orders/provider/orderLists';

import { BookedServicesCard } from './BookedServicesCard';
import { ServicesTabNavigator } from './ServicesTabNavigator';

const openTab = () => openComponent(() => <ServicesTabNavigator route={useRoute<never>()} />);
const choose = (name: RegExp) => userEvent.click(screen.getByRole('tab', { name }));
const ask = (view: string) => act(() => navigationRef.setParams({ screen: `Flow__Services/${view}` } as never));

beforeEach(async () => {
  store.dispatch({ type: 'system/reset' });
  await signIn();
});

it('opens the pharmacy’s guide first, and the doctors of a service from the directory', async () => {
  openTab();
  await press('Order from VX Pharmacy');
  await waitForRoute('Modal__GenericInstructionModal', { __modifierKey: 'Order/Pharmacy' });
  act(() => navigationRef.goBack());
  await press('Medical Certificates');
  await waitForRoute('Flow__NativeBooking/SearchResults', { searchText: 'Medical Certificates' });
  expect(store.getState().Booking.filters.serviceIds).toMatchObject([{ uri: 'medical-certificates' }]);
});

it('counts an order that has become past until that list is opened', async () => {
  openTab();
  ask('Ongoing');
  await screen.findByRole('button', { name: 'Pay' });
  const order = store.getState().Delivery.allOrders.data?.find(({ status }) => status === 4);
  await control.post(`/orders/${order?.orderid}/status`, { status: 6 });
  ask('Ongoing');
  await screen.findByRole('tab', { name: /^Past\s*1$/ });
  await choose(/^Past/);
  screen.getByRole('tab', { name: 'Past' });
});

it('asks for no payment that was made while another screen was in front', async () => {
  openTab();
  ask('Ongoing');
  const [pay] = await screen.findAllByRole('button', { name: 'Pay' });
  const { orderid } = store.getState().Delivery.allOrders.data?.find(({ status }) => status === 8) ?? {};
  await userEvent.click(pay as HTMLElement);
  const stored = () => Object.values(store.getState().Delivery.orderData).find((one) => one.orderid === orderid);
  await waitFor(() => expect(stored()).toMatchObject({ status: 8 }));
  await control.post(`/payments/${orderid}/pay`);
  await waitFor(() => expect(stored()).toMatchObject({ status: 4 }));
  act(() => navigationRef.goBack());
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Pay' })).toBeNull());
});

it('does not say that there are no orders when they could not be loaded', async () => {
  await control.fault({ path: '/api/medicine/account/orders', status: 500, times: 9 });
  openTab();
  ask('Ongoing');
  await screen.findByText('Your orders could not be loaded.');
  await control.delete('/faults');
  await press('Try again');
  await screen.findByRole('button', { name: 'Pay' });
});

it('says that its orders may be old when a refresh fails', async () => {
  openTab();
  ask('Ongoing');
  await screen.findByRole('button', { name: 'Pay' });
  await control.fault({ path: '/api/medicine/account/orders', status: 500, times: 9 });
  ask('Ongoing');
  await screen.findByText('Your latest orders could not be loaded.', undefined, { timeout: 20_000 });
  screen.getByRole('button', { name: 'Pay' });
  await control.delete('/faults');
  await press('Try again');
  await waitFor(() => expect(screen.queryByRole('alert')).toBeNull());
});

it('searches the past orders, and rates one', async () => {
  openTab();
  ask('Past');
  await userEvent.type(await screen.findByPlaceholderText('Search past services'), 'devudor');
  await waitFor(() => expect(screen.queryAllByText('Tessaline Pharmacy', { exact: false })).toEqual([]));
  await control.fault({ path: '/api/survey/', status: 400 });
  await press('Rate Order');
  await screen.findByText(/error with submitting your rating/);
  await press('Rate Order');
  await waitForRoute('FormScreen', { formType: 'PharmacyOrderRating', ratings: null });
});

const own = { ordertype: 'medicine', partnercode: 'didazedizu', status: 2, paymentstatus: 'unpaid' };
const done = (status: number) => ({ status: 6, surveyinfo: { surveyid: 's', status } });
const atHome = (...patients: string[][]) => ({
  ordertype: 'homeservicelabs',
  partnercode: 'vxhomeservicelabs',
  orderData: patients.map((tests) => ({ orderData: tests.map((testId) => ({ testId, name: `Test ${testId}` })) })),
});

it.each<[Partial<OrderItem>, RegExp]>([
  [{ ...own, paymenttype: 'paymentlink' }, /PharmacyPay$/],
  [{ ...own, paymenttype: 'gcash' }, /Send Proof of Payment$/],
  [{ ...own, paymenttype: 'cod' }, /Order Creationtoday$/],
  [{ ...own, status: 8, isAccountThatOrdered: false }, /Order Creationtoday$/],
  [{ ...own, ...done(1) }, /todayReport IssueReorder$/],
  [{ ...own, ...done(2) }, /today$/],
  [{ ordertype: 'diagnostics', partnercode: 'variro', firstname: 'Ana', ...done(1) }, /Patient NameAnaView Rating$/],
  [{ ordertype: 'medicine', partnercode: 'devudor' }, /via Devudor Delivery/],
  [atHome(['A'], ['A']), /^Test Avia/],
  [atHome(['A', 'B']), /^Home Servicevia/],
  [atHome(['1234']), /^Home Servicevia/],
  [
    { ordertype: 'hpexpress', timeOfAppointment: '2030-01-14T01:00:00Z' },
    /Jan 14, 2030, 09:00\sAM - 10:00\sAM( \(PH\stime\))?$/,
  ],
])('a card of %j reads %s', (order, words) => {
  const item = { orderid: '1', datestring: 'today', isAccountThatOrdered: true, ...order };
  const { container } = openComponent(() => <BookedServicesCard item={item} />);
  expect(container.textContent).toMatch(words);
});
