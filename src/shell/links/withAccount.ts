import { getActiveCall } from '@/core/navigation/queueCalls';
import { GetAccessToken } from '@/core/requests/account';
import { store } from '@/core/store/store';
import { Account } from '@/modules/accounts/slice';

/**
 * Goes on if somebody is signed in. A call with another record is not disturbed; and who is signed out may take the
 * link's record along into a registration.
 */
export async function withAccount(token: string, go: (inCall: boolean) => unknown) {
  const call = await getActiveCall();
  if (call && call.token !== token) return;
  if (GetAccessToken()) await go(Boolean(call));
  else store.dispatch(Account.addTokenForRegister(token));
}
