import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { FetchAccountDetails } from '@/modules/accounts/details';

import { control } from './control';

/**
 * Signs the app in to an account of its own, with the account's details in the store, and gives what the sandbox tells
 * of it: `const { records } = await signIn({ firstname: 'Liza' });`
 */
export async function signIn(details: object = {}) {
  const account = await control.newAccount(details);
  store.dispatch(ActionCreators.Account.updateAccessToken(account.accesstoken));
  await FetchAccountDetails({ firstAttempt: true });
  return account;
}
