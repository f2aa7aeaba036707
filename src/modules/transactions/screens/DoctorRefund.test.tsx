import { installFakeClock } from '@test/clock';
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { getPhilippineToday } from '@/core/clock';
import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';

import { ScreenFlowName } from '../routeNames';

/** Waits until the list shows bills with exactly these statuses. */
const expectBills = (...expectedStatuses: string[]) =>
  waitFor(() => {
    const amounts = screen.queryAllByText(/^₱/);
    const statuses = amounts.map((amount) => amount.nextElementSibling?.textContent);
    expect(statuses).toEqual(expectedStatuses);
  });
const pressCheckbox = async (name: string) => userEvent.click(await screen.findByRole('checkbox', { name }));
/**
 * Uses `fireEvent`, because the open filter sheet covers the tabs, and tests can't close the sheet without a layout.
 */
const openTab = (name: string) => fireEvent.click(screen.getByText(name));

beforeEach(async () => {
  await signIn();
  openRoute(ScreenFlowName);
  await expectBills('Unsettled', 'Cleared', 'Refunded', 'Void');
});

it('updates the bills after the payment page has closed, and retries if that fails', async () => {
  const { allBills } = store.getState().DoctorPatientsList;
  const unsettledBill = allBills.data?.find(({ status }) => status === 'unsettled');
  await press(/Unsettled/);
  await waitForRoute('Flow__Viewers/Webview', { url: unsettledBill?.checkoutURL, isPayment: true });
  await sandbox.post(`/payments/${unsettledBill?.id}/pay`);
  await sandbox.addFault({ path: '/api/bills/account', status: 503 });
  installFakeClock();
  act(() => navigationRef.goBack());
  await screen.findByText('Your payment status could not be loaded.');
  await expectBills('Cleared', 'Cleared', 'Refunded', 'Void');
});

it('opens the refund form for a cleared bill, and nothing for a void one', async () => {
  expect(screen.queryByRole('button', { name: /Void/ })).toBeNull();
  await press(/Cleared/);
  await press('REQUEST REFUND');
  await waitForRoute('Flow__Viewers/Webview', {
    url: expect.stringMatching(/refund-request-owo1ls-1\?760bb7fa.*=INV-/),
  });
});

it('has separate filters for each tab', async () => {
  await press('Filters');
  await pressCheckbox('Void');
  await pressCheckbox('Refunded');
  await expectBills('Refunded', 'Void');

  openTab('Consultations');
  await screen.findByText(/^Online Consultation with/);
  await pressCheckbox('Declined');
  await waitFor(() => expect(screen.queryByText(/^Online Consultation with/)).toBeNull());
  expect(screen.getByText(/^In-Person Consultation with/)).toBeInTheDocument();

  openTab('Transactions');
  await expectBills('Refunded', 'Void');
});

it('filters by a range of dates, which starts again if the second date is earlier than the first', async () => {
  const formatDay = (dayOfMonth: number, pattern: string) =>
    getPhilippineToday().add(1, 'month').date(dayOfMonth).format(pattern);
  await press('Filters');
  await press('Date Range: All');
  await press('Next month');
  for (const dayOfMonth of [9, 4, 6]) await pressCheckbox(formatDay(dayOfMonth, 'MMMM D, YYYY'));
  expect(screen.getAllByRole('checkbox', { checked: true })).toHaveLength(3);
  await expectBills();
  await userEvent.click(within(screen.getByRole('dialog')).getByRole('button', { name: 'Back' }));
  await screen.findByText(`${formatDay(4, 'MMM D, YYYY')} - ${formatDay(6, 'MMM D, YYYY')}`);
  await press('Clear Date Range');
  await expectBills('Unsettled', 'Cleared', 'Refunded', 'Void');
});
