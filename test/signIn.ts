import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { FetchAccountDetails } from '@/modules/accounts/details';

import { sandbox } from './sandbox';

/**
 * Creates an account in the sandbox and signs the app in to it. `details` sets fields of the account. Returns the
 * account with its sample data: `const { records } = await signIn({ firstname: 'Liza' });`
 */
export async function signIn(details: object = {}) {
  const account = await sandbox.createAccount(details);
  store.dispatch(ActionCreators.Account.updateAccessToken(account.accesstoken));
  await FetchAccountDetails({ firstAttempt: true });
  return account;
}
