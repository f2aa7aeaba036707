import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { openAppointments } from '@/core/navigation/openTab';
import { navigationRef } from '@/core/navigation/references';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { appointmentSelectedTab } from '@/modules/appointments/appointmentEntry';
import * as statusInfo from '@/modules/consultations/cards/AppointmentStatusInfo';

beforeEach(() => void store.dispatch(System.SystemReset()));

const openList = () => openRoute('Tabbed', { screen: 'Tabbed/Doctors' });

it('shows required actions first, and searches for another provider after a declined request', async () => {
  await signIn();
  openList();
  await screen.findByRole('button', { name: 'REQUIRED ACTION (1)' });
  await press('Declined');
  await press('Find another provider');
  await waitForRoute('Flow__NativeBooking/SearchResults');
  expect(store.getState().Booking.filters.specializations).toMatchObject([{ name: 'Internal Medicine' }]);
});

it('opens the requested category, and only keeps a category that the patient has pressed', async () => {
  const { token } = (await signIn()).records.own;
  const waitForCategory = (name: string | RegExp) => screen.findByRole('button', { name, pressed: true });
  const pressTab = async (name: string) => userEvent.click(screen.getByRole('tab', { name }));
  openList();
  await waitForCategory(/^REQUIRED ACTION/);
  await press('Declined');
  act(() => navigationRef.navigate('Tabbed/Doctors', appointmentSelectedTab(token, 'combined').params as object));
  await waitForCategory('Consultations');
  await pressTab('Home');
  await pressTab('Doctors');
  await waitForCategory(/^REQUIRED ACTION/);

  await press('Declined');
  await pressTab('Home');
  await pressTab('Doctors');
  await waitForCategory('Declined');
  act(() => void openAppointments());
  await waitForCategory(/^REQUIRED ACTION/);

  const [request] = store.getState().EventsList.denied[token] ?? [];
  act(() => void openAppointments(request?.requestid));
  await waitForCategory('Declined');
});

it('renders only the card again whose appointment has changed', async () => {
  const renderStatus = jest.spyOn(statusInfo, 'AppointmentStatusInfo');
  const { token } = (await signIn()).records.daughters;
  openList();
  await screen.findByRole('button', { name: 'REQUIRED ACTION (1)' });
  await press('Consultations');
  await screen.findByText('Pending Approval');

  const requestid = store.getState().EventsList.pending[token]?.[0]?.requestid;
  await sandbox.post(`/appointments/${requestid}`, { status: 'loapending' });
  renderStatus.mockClear();
  act(() => navigationRef.navigate('Tabbed/Doctors', appointmentSelectedTab(token, 'combined').params as object));
  await screen.findByText('Pending');
  expect(renderStatus.mock.calls.map(([props]) => props.requestid)).toEqual([requestid]);
});

it.each([
  ['Home', '/api/appointments/'],
  ['Doctors', '/api/appointments/'],
  ['Home', '/api/details'],
])('shows in the tab "%s" that appointments are missing when %s fails', async (tabName, path) => {
  await signIn();
  await sandbox.addFault({ path, status: 500, times: 99 });
  openRoute('Tabbed', { screen: `Tabbed/${tabName}` });
  await screen.findByText('Some of your appointments could not be loaded.', undefined, { timeout: 20_000 });
  await sandbox.delete('/faults');
  await press('Try again');
  await waitFor(() => expect(screen.queryByRole('alert')).toBeNull());
});

it('shows an error instead of an empty list when the appointments can’t be loaded', async () => {
  await signIn();
  await sandbox.addFault({ path: '/api/appointments/', status: 500, times: 99 });
  for (const path of ['/api/appointments', '/api/invites']) await sandbox.addFault({ path, status: 500, times: 99 });
  openList();
  expect(await screen.findByRole('alert', undefined, { timeout: 20_000 })).toHaveTextContent(
    'Your appointments could not be loaded.',
  );
  expect(screen.queryByText('Consultations that you book will appear here')).toBeNull();
});
