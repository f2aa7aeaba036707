import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { waitFor } from '@testing-library/react';

import { SnackbarContextProvider } from '@/core/snackbar/SnackbarContextProvider';
import { showError } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';

import { FetchAccountDetails } from './details';
import { AccountLogout } from './signOut';

it('aborts all requests during a sign-out, and shows no errors for them', async () => {
  await signIn();
  await sandbox.delete('/calls');
  await sandbox.addFault({ path: '/api/patient/account', delay: 1500 });
  const showSnackbar = jest.spyOn(SnackbarContextProvider, 'show');
  const fetchDetails = () => FetchAccountDetails().finally(() => showError('Please try again.'));
  const requestInFlight = fetchDetails();
  await waitFor(async () => expect(await sandbox.getRequests('/api/patient/account')).toHaveLength(1));
  const signOut = AccountLogout('user');
  const requestDuringSignOut = fetchDetails();

  const outcomes = await Promise.allSettled([requestInFlight, requestDuringSignOut, signOut]);
  expect(outcomes.map(({ status }) => status)).toEqual(['rejected', 'rejected', 'fulfilled']);
  expect(store.getState().Account.details.tokens).toEqual([]);
  expect(showSnackbar).not.toHaveBeenCalled();
});
