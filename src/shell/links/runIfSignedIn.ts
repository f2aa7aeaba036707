import { getActiveCall } from '@/core/navigation/queueCalls';
import { GetAccessToken } from '@/core/requests/account';
import { store } from '@/core/store/store';
import { Account } from '@/modules/accounts/slice';

type Options = {
  /** The token of the patient record to which the link belongs, if any. */
  recordToken?: string;
};

/**
 * Runs the task, unless the patient is in a call that belongs to another patient record. If nobody is signed in, saves
 * `recordToken` instead, so that a registration can add this patient record to the new account.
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
