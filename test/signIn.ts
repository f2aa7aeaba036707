import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { FetchAccountDetails } from '@/modules/accounts/details';

import { sandbox } from './sandbox';

/**
 * Creates an account in the sandbox and signs the app in to it. `details` sets fields of the account. By default, the
 * patient is Liza Reyes. Returns the account with the patient records from `createFamily`:
 * `const { records } = await signIn({ firstname: 'Ana' });`
 */
export async function signIn(details: object = {}) {
  const account = await sandbox.createAccount(details);
  store.dispatch(ActionCreators.Account.updateAccessToken(account.accesstoken));
  await FetchAccountDetails({ firstAttempt: true });
  return account;
}
