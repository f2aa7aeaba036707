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

/** What was just cancelled may still be at work for the account on the other side. */
const delay = 3000;

/** The replies to a deletion after which there is no account: it is gone now, or it was gone before. */
const gone = [1, -1];

const end = () => store.dispatch(System.updateSettings(isAccountDeleting, false));

/**
 * Deletes the account while the setting asks for it. The setting is saved, so a deletion that the end of the app cut
 * short begins again with the next start.
 */
export function useAccountDeletion() {
  const isDeleting = useAppSelector((state) => state.System.settings[isAccountDeleting] === true);
  const [failure, setFailure] = useState<'refused' | 'unanswered'>();

  useEffect(() => {
    if (!isDeleting) return;
    if (!GetAccessToken()) {
      end();
      return;
    }
    abortAllRequests();
    const timer = setTimeout(() => {
      deleteAccount().catch((reason) => {
        setFailure(isOutage(reason) ? 'unanswered' : 'refused');
        end();
      });
    }, delay);
    return () => clearTimeout(timer);
  }, [isDeleting]);

  const state = failure ?? (isDeleting ? 'deleting' : 'idle');
  return { state, close: () => setFailure(undefined) } as const;
}

async function deleteAccount(): Promise<void> {
  const { result } = await AccountDelete();
  if (!gone.includes(result)) throw new Error(`The account's deletion was refused: ${result}`);
  await AccountLogout();
}
