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

const deletionDelayMs = 3000;

/** The account was deleted now (1) or before (-1). */
const successResults = [1, -1];

const resetDeletionSetting = () => store.dispatch(System.updateSettings(isAccountDeleting, false));

/**
 * Deletes the account when the setting `isAccountDeleting` is turned on. The phone saves this setting, so an
 * interrupted deletion continues at the next start.
 */
export function useAccountDeletion() {
  const isDeleting = useAppSelector((state) => state.System.settings[isAccountDeleting] === true);
  const [failureReason, setFailureReason] = useState<'rejected' | 'unconfirmed'>();

  useEffect(() => {
    if (!isDeleting) return;
    const isSignedIn = !!GetAccessToken();
    if (!isSignedIn) {
      resetDeletionSetting();
      return;
    }
    const handleFailure = (failure: unknown) => {
      // After an outage, it's unknown whether the account was deleted.
      setFailureReason(isOutage(failure) ? 'unconfirmed' : 'rejected');
      resetDeletionSetting();
    };
    abortAllRequests();
    // Wait before the deletion, because the back end can still be processing the aborted requests.
    const timer = setTimeout(() => deleteAccountAndSignOut().catch(handleFailure), deletionDelayMs);
    return () => clearTimeout(timer);
  }, [isDeleting]);

  const statusWithoutFailure = isDeleting ? 'deleting' : 'idle';
  // A failure stays visible until the patient dismisses it.
  const status = failureReason ?? statusWithoutFailure;
  return { status, dismissFailure: () => setFailureReason(undefined) } as const;
}

async function deleteAccountAndSignOut(): Promise<void> {
  const { result } = await AccountDelete();
  if (!successResults.includes(result)) throw new Error(`The account's deletion was refused: ${result}`);
  // The sign-out also resets the setting `isAccountDeleting`.
  await AccountLogout();
}
