import { control } from '@test/control';
import { signIn } from '@test/signIn';
import { waitFor } from '@testing-library/react';

import { SnackbarContextProvider } from '@/core/snackbar/SnackbarContextProvider';
import { showError } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';

import { FetchAccountDetails } from './details';
import { AccountLogout } from './signOut';

it('lets in nothing that was on its way or is asked for while the account leaves, and tells of no failure', async () => {
  await signIn();
  await control.delete('/calls');
  await control.fault({ path: '/api/patient/account', delay: 1500 });
  const told = jest.spyOn(SnackbarContextProvider, 'show');
  const read = () => FetchAccountDetails().finally(() => showError('Please try again.'));
  const onItsWay = read();
  await waitFor(async () => expect(await control.calls('/api/patient/account')).toHaveLength(1));
  const leaving = AccountLogout('user');
  const late = read();

  const outcomes = await Promise.allSettled([onItsWay, late, leaving]);
  expect(outcomes.map(({ status }) => status)).toEqual(['rejected', 'rejected', 'fulfilled']);
  expect(store.getState().Account.details.tokens).toEqual([]);
  expect(told).not.toHaveBeenCalled();
});
