import { control } from '@test/control';
import { signIn } from '@test/signIn';
import { waitFor } from '@testing-library/react';

import { store } from '@/core/store/store';

import { FetchAccountDetails } from './details';
import { AccountLogout } from './signOut';

it('lets in nothing of the former account that was still on its way, or is asked for while it leaves', async () => {
  await signIn();
  await control.delete('/calls');
  await control.fault({ path: '/api/patient/account', delay: 1500 });
  const onItsWay = FetchAccountDetails();
  await waitFor(async () => expect(await control.calls('/api/patient/account')).toHaveLength(1));
  const leaving = AccountLogout('user');
  const late = FetchAccountDetails();

  const outcomes = await Promise.allSettled([onItsWay, late, leaving]);
  expect(outcomes.map(({ status }) => status)).toEqual(['rejected', 'rejected', 'fulfilled']);
  expect(store.getState().Account.details.tokens).toEqual([]);
});
