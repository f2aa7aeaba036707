import { getActiveCall } from '@/core/navigation/queueCalls';
import { GetAccessToken } from '@/core/requests/account';
import { store } from '@/core/store/store';
import { Account } from '@/modules/accounts/slice';

type Options = {
  /** The token of the patient record to which the link belongs, if any. */
  recordToken?: string;
};

/**
 * Runs a link's task if the patient is signed in. If not, saves `recordToken`, so that a registration can add this
 * patient record to the new account. Does nothing during a call for another patient record.
 */
export async function runIfSignedIn(
  task: (status: { isInCall: boolean }) => unknown,
  { recordToken = '' }: Options = {},
): Promise<void> {
  const activeCall = await getActiveCall();
  const isCallWithOtherRecord = activeCall && activeCall.token !== recordToken;
  if (isCallWithOtherRecord) return;
  if (!GetAccessToken()) {
    store.dispatch(Account.addTokenForRegister(recordToken));
    return;
  }
  await task({ isInCall: Boolean(activeCall) });
}
