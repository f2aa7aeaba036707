import { callAPI } from '@test/api';
import { control } from '@test/control';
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

const path = '/api/patient/account/unsubscribe';
const initial = store.getState();

const start = () =>
  render(
    <Provider store={store}>
      <AccountDeletionFlow>
        <AccountChecker>The app</AccountChecker>
      </AccountDeletionFlow>
    </Provider>,
  );

/** Asks for the deletion, and lets the time pass that comes before it. */
function confirmDeletion(meanwhile?: () => void) {
  jest.useFakeTimers();
  act(() => store.dispatch(System.updateSettings('isAccountDeleting', true)));
  meanwhile?.();
  expect(screen.getByRole('status')).toHaveTextContent('Deleting your account...');
  act(() => jest.advanceTimersByTime(3000));
  jest.useRealTimers();
}

it.each([
  ['refuses', { status: 200, body: { result: 0 } }],
  ['gives an unknown answer', { status: 200, body: { result: 7 } }],
  ['is not reached', { status: 'drop' as const }],
])('keeps the account and says so when the back end %s', async (_, fault) => {
  await signIn();
  const account = store.getState().Account;
  start();
  await control.fault({ path, ...fault });
  confirmDeletion();

  expect(await screen.findByRole('alert')).toHaveTextContent('Please try again later');
  await userEvent.click(screen.getByRole('button', { name: 'Ok' }));
  expect(screen.getByText('The app')).toBeVisible();
  expect(store.getState().Account).toBe(account);
  await expect(_get('/patient/account')).resolves.toMatchObject({ status: 200 });
});

it('takes a session that has ended for no deletion', async () => {
  const { mobilenumber } = await signIn();
  start();
  await control.delete(`/accounts/${mobilenumber}/sessions`);
  confirmDeletion();
  expect(await screen.findByRole('alert')).toHaveTextContent('Your account could not be deleted');
});

it('tells neither of a failure nor of an ended session when no answer told of the deletion', async () => {
  await signIn();
  start();
  await control.fault({ path, status: 'lost' });
  await control.fault({ path: '/api/patient/account', method: 'GET', status: 400 });
  confirmDeletion();
  expect(await screen.findByRole('alert')).toHaveTextContent('We couldn’t confirm that your account was deleted');
  await userEvent.click(screen.getByRole('button', { name: 'Ok' }));
  await expect(FetchAccountDetails()).rejects.toMatchObject({ status: 403 });
  await waitFor(() => expect(store.getState().Account).toMatchObject({ accessToken: '', logoutStatus: '' }));
  expect(await screen.findByText('The app')).toBeVisible();
});

it.each([0, 1])('leaves nothing of a deleted account on the phone, %i answers lost', async (times) => {
  const { accesstoken } = await signIn({ firstname: 'Perlita' });
  storage.set('HMODirect_LOGIN', 'partner');
  if (times) await control.fault({ path, status: 'lost' });
  start();
  confirmDeletion();

  expect(await screen.findByText('The app')).toBeVisible();
  const { System, Time } = initial;
  expect({ ...store.getState(), System, Time }).toEqual(initial);
  expect(storage.get('HMODirect_LOGIN')).toBeUndefined();
  const saved = openStorage('state');
  expect(saved.keys().map(saved.get).join()).not.toMatch(RegExp(`Perlita|${accesstoken}`));
  expect(await callAPI('get', '/patient/account', undefined, `Access ${accesstoken}`)).toEqual({ status: 403 });

  await control.delete('/calls');
  await _get('/time');
  expect((await control.calls('/api/time'))[0]?.authorization).toBeUndefined();
});

it('lets in nothing of a deleted account that was still on its way', async () => {
  await signIn();
  start();
  const body = { firstname: 'Perlita', tokens: [] };
  await control.fault({ path: '/api/patient/account', method: 'GET', delay: 1500, status: 200, body });
  let late: Promise<unknown> = Promise.resolve();
  confirmDeletion(() => {
    late = FetchAccountDetails();
  });
  await Promise.allSettled([late]);
  expect(await screen.findByText('The app')).toBeVisible();
  expect(store.getState().Account).toEqual(initial.Account);
});

it('counts an account that was gone before as deleted, and returns to the production address', async () => {
  await signIn();
  setEnvironment('staging');
  await control.fault({ host: 'staging', path, status: 200, body: { result: -1 } });
  start();
  confirmDeletion();

  expect(await screen.findByText('The app')).toBeVisible();
  expect(store.getState().Account.accessToken).toBe('');
  expect(getApiBaseURL()).toBe(`${globalThis.tessalineSettings?.productionURL}api`);
});

it('forgets a deletion that nobody is signed in for', () => {
  store.dispatch(System.updateSettings('isAccountDeleting', true));
  start();
  expect(screen.getByText('The app')).toBeVisible();
});
