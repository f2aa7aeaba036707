import { installFakeClock } from '@test/clock';
import { control } from '@test/control';
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { getPhilippineToday } from '@/core/clock';
import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';

import { ScreenFlowName } from '../routeNames';

const lists = (...labels: string[]) =>
  waitFor(() => {
    const shown = screen.queryAllByText(/^₱/).map((amount) => amount.nextElementSibling?.textContent);
    expect(shown).toEqual(labels);
  });
const click = async (role: string, name: string | RegExp) => userEvent.click(await screen.findByRole(role, { name }));
/** From under the sheet, which never gets to close where nothing is laid out. */
const showTab = (name: string) => fireEvent.click(screen.getByText(name));

beforeEach(async () => {
  await signIn();
  openRoute(ScreenFlowName);
  await lists('Unsettled', 'Cleared', 'Refunded', 'Void');
});

it('fetches the bills anew when the payment page has closed, until they come', async () => {
  const open = store.getState().DoctorPatientsList.allBills.data?.find(({ status }) => status === 'unsettled');
  await press(/Unsettled/);
  await waitForRoute('Flow__Viewers/Webview', { url: open?.checkoutURL, isPayment: true });
  await control.post(`/payments/${open?.id}/pay`);
  await control.fault({ path: '/api/bills/account', status: 503 });
  installFakeClock();
  act(() => navigationRef.goBack());
  await screen.findByText('Your payment status could not be loaded.');
  await lists('Cleared', 'Cleared', 'Refunded', 'Void');
});

it('leads from a cleared bill to the refund form, and from a void one nowhere', async () => {
  expect(screen.queryByRole('button', { name: /Void/ })).toBeNull();
  await press(/Cleared/);
  await press('REQUEST REFUND');
  await waitForRoute('Flow__Viewers/Webview', {
    url: expect.stringMatching(/refund-request-owo1ls-1\?760bb7fa.*=INV-/),
  });
});

it('filters each tab by itself', async () => {
  await press('Filters');
  await click('checkbox', 'Void');
  await click('checkbox', 'Refunded');
  await lists('Refunded', 'Void');

  showTab('Consultations');
  await screen.findByText(/^Online Consultation with/);
  await click('checkbox', 'Declined');
  await waitFor(() => expect(screen.queryByText(/^Online Consultation with/)).toBeNull());
  expect(screen.getByText(/^In-Person Consultation with/)).toBeInTheDocument();

  showTab('Transactions');
  await lists('Refunded', 'Void');
});

it('takes a range of days, whose start an earlier day replaces', async () => {
  const day = (date: number, pattern: string) => getPhilippineToday().add(1, 'month').date(date).format(pattern);
  await press('Filters');
  await press('Date Range: All');
  await press('Next month');
  for (const date of [9, 4, 6]) await click('checkbox', day(date, 'MMMM D, YYYY'));
  expect(screen.getAllByRole('checkbox', { checked: true })).toHaveLength(3);
  await lists();
  await userEvent.click(within(screen.getByRole('dialog')).getByRole('button', { name: 'Back' }));
  await screen.findByText(`${day(4, 'MMM D, YYYY')} - ${day(6, 'MMM D, YYYY')}`);
  await press('Clear Date Range');
  await lists('Unsettled', 'Cleared', 'Refunded', 'Void');
});
