import { useCallback, useEffect } from 'react';

import { utc_isOverXSeconds } from '@/core/dates/staleness';
import { useTimer } from '@/core/hooks/useTimer';
import { useQuery } from '@/core/reading/useQuery';
import { whenNetworkIdle } from '@/core/reading/whenNetworkIdle';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';

import type { ProgrammeCoupon } from '../coupons';
import { getProgramInviteRedeemableList } from './service';

const debounceMs = 1000;
const staleAfterSeconds = 45;

/**
 * Returns the account's invitations to programmes, and a function that refreshes them. They are also refreshed when the
 * component mounts. A refresh waits until the network is idle. It then only fetches invitations that are stale, except
 * with `force`.
 */
export function useProgramInvitesList(force = false): [invites: ProgrammeCoupon[], refresh: () => void] {
  const invites = useAppSelector((state) => state.Redeemable.programInvites);
  const debounceTimer = useTimer();

  const fetchIfStale = async () => {
    const lastUpdate = store.getState().Redeemable.programInvitesLastUpdate;
    const areInvitesStale = utc_isOverXSeconds(lastUpdate, staleAfterSeconds);
    if (force || areInvitesStale) await getProgramInviteRedeemableList();
  };
  // `enabled` is false, because only `refresh` starts a fetch.
  const { refreshSilently } = useQuery(fetchIfStale, [force], { enabled: false });

  // First wait until no other call follows, then until the network is idle.
  const refresh = useCallback(() => {
    const refreshWhenIdle = () => whenNetworkIdle(refreshSilently);
    debounceTimer.start(debounceMs, refreshWhenIdle);
  }, [debounceTimer, refreshSilently]);
  useEffect(() => {
    refresh();
  }, [refresh]);
  return [invites, refresh];
}
