import { goTo } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { navigationRef } from '@/core/navigation/references';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';

import { filterFuncFiles } from './search';

beforeEach(() => void store.dispatch(System.SystemReset()));

it.each([
  ['liza nobody', true],
  ['nobody from Dr.', true],
  ['nobody Dr. from', false],
  ['5% off', true],
  ['february', true],
  ['(', false],
])('a search for "%s" finds the lab request: %s', (searchText, isFound) => {
  const labRequest = {
    title: 'Lab Request from Dr. Cruz',
    patientName: 'Liza',
    pagetype: 'labtest',
    received: '2026-01-31T20:00:00Z',
  };
  expect(filterFuncFiles(searchText)({ ...labRequest, cloudFileType: 'session' })).toBe(isFound);
});

it('opens the requested view, searches its files, and changes to another view that is requested later', async () => {
  await signIn();
  openRoute('Tabbed/Files', { currentState: 'LABTESTS' });
  expect(screen.queryByText(/will go here/)).toBeNull();
  await userEvent.type(await screen.findByPlaceholderText('Search lab tests'), 'imaging');
  await waitFor(() => expect(screen.queryByText('Lab Test Results')).toBeNull());
  expect(screen.getByText(/^Lab Request from Dr\./)).toBeVisible();
  expect(navigationRef.getCurrentRoute()?.params).toEqual({});

  await goTo('Tabbed/Files', { currentState: 'OTHERNOTES' });
  expect(await screen.findByText('Eating with less salt')).toBeVisible();
  expect(screen.getByPlaceholderText('Other Notes')).toHaveValue('');
});

it('shows the other files if a list can’t be loaded, and loads that list when the patient presses “Try again”', async () => {
  await signIn();
  // The screen may fetch the older files automatically, so the request has to fail more than once.
  await sandbox.addFault({ path: '/api/messages/labresults', status: 500, times: 99 });
  openRoute('Tabbed/Files', { currentState: 'LABTESTS' });
  await screen.findByText('Some of your files could not be loaded.', undefined, { timeout: 20_000 });
  await screen.findAllByText(/^Lab Request from Dr\./);
  expect(screen.queryByText('Lab Test Results')).toBeNull();
  await sandbox.delete('/faults');
  await press('Try again');
  await screen.findAllByText('Lab Test Results');
  await waitFor(() => expect(screen.queryByRole('alert')).toBeNull());
});

it('shows an error instead of an empty list if the patient records can’t be loaded', async () => {
  await signIn();
  await sandbox.addFault({ path: '/api/details', status: 500, times: 3 });
  openRoute('Tabbed/Files', { currentState: 'PRESCRIPTIONS' });
  await screen.findByText('Your files could not be loaded.');
  await press('Try again');
  await screen.findAllByText(/^Prescription from/);
});

it('finds a file that isn’t on the newest page', async () => {
  const { token } = (await signIn()).records.own;
  for (let count = 0; count < 25; count += 1) await sandbox.post(`/records/${token}/files`, { kind: 'certificate' });
  openRoute('Tabbed/Files', { currentState: 'PRESCRIPTIONS' });
  await userEvent.type(await screen.findByPlaceholderText('Search prescriptions'), 'referral');
  await screen.findByText(/^Referral/);
});

it('lists only the files of one patient record if the route has a token', async () => {
  const { records } = await signIn();
  openRoute('Tabbed/Files', { token: records.daughters.token, hideTabMenu: true });
  await screen.findByText(/^Medical Certificate from/);
  expect(screen.getAllByText(/^Sent on/)).toHaveLength(1);
  expect(screen.queryByRole('tab')).toBeNull();
});
