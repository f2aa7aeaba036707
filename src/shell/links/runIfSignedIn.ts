import { getActiveCall } from '@/core/navigation/queueCalls';
import { GetAccessToken } from '@/core/requests/account';
import { store } from '@/core/store/store';
import { Account } from '@/modules/accounts/slice';

type Options = {
  /** Identifies the patient record to which the link belongs, if any. */
  patientToken?: string;
};

/**
 * Runs a link's task if the patient is signed in. Otherwise saves the patient record's token, so that a registration
 * can add the record to the new account. Does nothing during a call, unless the call belongs to the same patient
 * record.
 */
export async function runIfSignedIn(
  task: (status: { isInCall: boolean }) => unknown,
  { patientToken = '' }: Options = {},
): Promise<void> {
  const activeCall = await getActiveCall();
  const isCallWithOtherRecord = activeCall && activeCall.token !== patientToken;
  if (isCallWithOtherRecord) return;
  if (!GetAccessToken()) {
    store.dispatch(Account.addTokenForRegister(patientToken));
    return;
  }
  await task({ isInCall: Boolean(activeCall) });
}
