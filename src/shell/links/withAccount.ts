import { getActiveCall } from '@/core/navigation/queueCalls';
import { GetAccessToken } from '@/core/requests/account';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { FetchAccountDetails } from '@/modules/accounts/details';
import { Account } from '@/modules/accounts/slice';

/**
 * Goes on with the account's patient records as the server knows them now. A call with another record is not
 * disturbed; and who is signed out may take the link's record along into a registration.
 */
export async function withAccount(token: string, go: (records: TokenObject[], inCall: boolean) => unknown) {
  const call = await getActiveCall();
  if (call && call.token !== token) return;
  if (!GetAccessToken()) {
    store.dispatch(Account.addTokenForRegister(token));
    return;
  }
  const { tokens } = await FetchAccountDetails();
  await go(tokens, Boolean(call));
}
