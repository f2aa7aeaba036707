import { useEffect, useState } from 'react';

import { GetAccessToken } from '@/core/requests/account';
import { isOutage } from '@/core/requests/RequestFailure';
import { abortAllRequests } from '@/core/requests/requests';
import { System, SystemSettingKeys } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { AccountDelete } from '@/modules/accounts/service';
import { AccountLogout } from '@/modules/accounts/signOut';

const { isAccountDeleting } = SystemSettingKeys;

/**
 * The back end can still be processing the requests that were just aborted, so the deletion starts after this delay.
 */
const deletionDelayMs = 3000;

/** The results which mean that the account no longer exists: it was deleted now (1) or before (-1). */
const successResults = [1, -1];

const resetDeletionSetting = () => store.dispatch(System.updateSettings(isAccountDeleting, false));

/**
 * Deletes the account while the setting `isAccountDeleting` is on. The phone saves this setting, so the next start of
 * the app restarts an interrupted deletion.
 */
export function useAccountDeletion() {
  const isDeleting = useAppSelector((state) => state.System.settings[isAccountDeleting] === true);
  const [failureReason, setFailureReason] = useState<'rejected' | 'unconfirmed'>();

  useEffect(() => {
    if (!isDeleting) return;
    if (!GetAccessToken()) {
      resetDeletionSetting();
      return;
    }
    const handleFailure = (failure: unknown) => {
      // If the response was lost in an outage, the back end may have deleted the account anyway.
      setFailureReason(isOutage(failure) ? 'unconfirmed' : 'rejected');
      // After a successful deletion, the sign-out resets all settings. So only a failure has to reset this one.
      resetDeletionSetting();
    };
    abortAllRequests();
    const timer = setTimeout(() => deleteAccount().catch(handleFailure), deletionDelayMs);
    return () => clearTimeout(timer);
  }, [isDeleting]);

  const currentStatus = isDeleting ? 'deleting' : 'idle';
  // A failure is shown until the patient dismisses it.
  const status = failureReason ?? currentStatus;
  return { status, dismissFailure: () => setFailureReason(undefined) } as const;
}

async function deleteAccount(): Promise<void> {
  const { result } = await AccountDelete();
  if (!successResults.includes(result)) throw new Error(`The account's deletion was refused: ${result}`);
  await AccountLogout();
}
