import { useCallback, useEffect } from 'react';

import { utc_isOverXSeconds } from '@/core/dates/staleness';
import { useTimer } from '@/core/hooks/useTimer';
import { useQuery } from '@/core/reading/useQuery';
import { whenNetworkIdle } from '@/core/reading/whenNetworkIdle';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';

import type { ProgrammeCoupon } from '../programmeCoupons';
import { getProgramInviteRedeemableList } from './service';

const debounceMs = 1000;
const staleAfterSeconds = 45;

/**
 * Returns the account's invitations to programmes. Refreshes them on mount, and when the returned function is called.
 * Without `force`, only stale invitations are refreshed.
 */
export function useProgramInvitesList(force = false): [invites: ProgrammeCoupon[], scheduleRefresh: () => void] {
  const invites = useAppSelector((state) => state.Redeemable.programInvites);
  const debounceTimer = useTimer();

  const fetchIfNeeded = async () => {
    const lastUpdate = store.getState().Redeemable.programInvitesLastUpdate;
    const areInvitesStale = utc_isOverXSeconds(lastUpdate, staleAfterSeconds);
    const needsFetch = force || areInvitesStale;
    if (needsFetch) await getProgramInviteRedeemableList();
  };
  // `useQuery` retries after an outage. `enabled` is false, because `scheduleRefresh` starts all fetches, even the one
  // on mount.
  const { refreshSilently: fetchIfNeededWithRetry } = useQuery(fetchIfNeeded, [force], { enabled: false });

  const scheduleRefresh = useCallback(() => {
    // The patient isn't waiting for the invitations, so other requests go first.
    debounceTimer.start(debounceMs, () => whenNetworkIdle(fetchIfNeededWithRetry));
  }, [debounceTimer, fetchIfNeededWithRetry]);
  useEffect(() => {
    scheduleRefresh();
  }, [scheduleRefresh]);
  return [invites, scheduleRefresh];
}
