import { callAPI } from '@test/api';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { Provider } from 'react-redux';

import { getApiBaseURL, setEnvironment } from '@/core/requests/apiBase';
import { _get } from '@/core/requests/requests';
import { System } from '@/core/slices/system';
import { storage } from '@/core/storage';
import { store } from '@/core/store/store';
import { FetchAccountDetails } from '@/modules/accounts/details';
import { openStorage } from '@/platform/storage';

import { AccountChecker } from '../account/AccountChecker';
import { AccountDeletionFlow } from './AccountDeletionFlow';

const deletionPath = '/api/patient/account/unsubscribe';
const initialState = store.getState();

const renderApp = () =>
  render(
    <Provider store={store}>
      <AccountDeletionFlow>
        <AccountChecker>The app</AccountChecker>
      </AccountDeletionFlow>
    </Provider>,
  );

/** Requests the deletion and skips the delay before it. Calls the function during this delay. */
function confirmDeletion(runDuringDelay?: () => void) {
  jest.useFakeTimers();
  act(() => store.dispatch(System.updateSettings('isAccountDeleting', true)));
  runDuringDelay?.();
  expect(screen.getByRole('status')).toHaveTextContent('Deleting your account...');
  act(() => jest.advanceTimersByTime(3000));
  jest.useRealTimers();
}

it.each([
  ['rejects the deletion', { status: 200, body: { result: 0 } }],
  ['responds with an unknown result', { status: 200, body: { result: 7 } }],
  ['is offline', { status: 'drop' as const }],
])('keeps the account and shows an error if the back end %s', async (_, fault) => {
  await signIn();
  const account = store.getState().Account;
  renderApp();
  await sandbox.addFault({ path: deletionPath, ...fault });
  confirmDeletion();

  expect(await screen.findByRole('alert')).toHaveTextContent('Please try again later');
  await userEvent.click(screen.getByRole('button', { name: 'Ok' }));
  expect(screen.getByText('The app')).toBeVisible();
  expect(store.getState().Account).toBe(account);
  await expect(_get('/patient/account')).resolves.toMatchObject({ status: 200 });
});

it('does not mistake an ended session for a successful deletion', async () => {
  const { mobilenumber } = await signIn();
  renderApp();
  await sandbox.delete(`/accounts/${mobilenumber}/sessions`);
  confirmDeletion();
  expect(await screen.findByRole('alert')).toHaveTextContent('Your account could not be deleted');
});

it('shows neither a failure nor an ended session if the response to the deletion was lost', async () => {
  await signIn();
  renderApp();
  await sandbox.addFault({ path: deletionPath, status: 'lost' });
  await sandbox.addFault({ path: '/api/patient/account', method: 'GET', status: 400 });
  confirmDeletion();
  expect(await screen.findByRole('alert')).toHaveTextContent('We couldn’t confirm that your account was deleted');
  await userEvent.click(screen.getByRole('button', { name: 'Ok' }));
  await expect(FetchAccountDetails()).rejects.toMatchObject({ status: 403 });
  await waitFor(() => expect(store.getState().Account).toMatchObject({ accessToken: '', logoutStatus: '' }));
  expect(await screen.findByText('The app')).toBeVisible();
});

it.each([0, 1])(
  'removes all data of a deleted account from the phone, after %i lost responses',
  async (lostResponses) => {
    const { accesstoken } = await signIn({ firstname: 'Perlita' });
    storage.set('HMODirect_LOGIN', 'partner');
    if (lostResponses) await sandbox.addFault({ path: deletionPath, status: 'lost' });
    renderApp();
    confirmDeletion();

    expect(await screen.findByText('The app')).toBeVisible();
    const { System, Time } = initialState;
    expect({ ...store.getState(), System, Time }).toEqual(initialState);
    expect(storage.get('HMODirect_LOGIN')).toBeUndefined();
    const stateStorage = openStorage('state');
    const savedTexts = stateStorage.keys().map(stateStorage.get);
    expect(savedTexts.join()).not.toMatch(RegExp(`Perlita|${accesstoken}`));
    expect(await callAPI('get', '/patient/account', undefined, `Access ${accesstoken}`)).toEqual({ status: 403 });

    await sandbox.delete('/calls');
    await _get('/time');
    expect((await sandbox.getRequests('/api/time'))[0]?.authorization).toBeUndefined();
  },
);

it('ignores details of a deleted account that arrive late', async () => {
  await signIn();
  renderApp();
  const body = { firstname: 'Perlita', tokens: [] };
  await sandbox.addFault({ path: '/api/patient/account', method: 'GET', delay: 1500, status: 200, body });
  let lateResponse: Promise<unknown> = Promise.resolve();
  confirmDeletion(() => {
    lateResponse = FetchAccountDetails();
  });
  await Promise.allSettled([lateResponse]);
  expect(await screen.findByText('The app')).toBeVisible();
  expect(store.getState().Account).toEqual(initialState.Account);
});

it('treats an account that was already deleted as deleted, and returns to the production back end', async () => {
  await signIn();
  setEnvironment('staging');
  await sandbox.addFault({ host: 'staging', path: deletionPath, status: 200, body: { result: -1 } });
  renderApp();
  confirmDeletion();

  expect(await screen.findByText('The app')).toBeVisible();
  expect(store.getState().Account.accessToken).toBe('');
  expect(getApiBaseURL()).toBe(`${globalThis.tessalineSettings?.productionURL}api`);
});

it('does not start a deletion while nobody is signed in', () => {
  store.dispatch(System.updateSettings('isAccountDeleting', true));
  renderApp();
  expect(screen.getByText('The app')).toBeVisible();
});
