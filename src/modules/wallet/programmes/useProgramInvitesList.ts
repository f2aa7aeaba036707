import { useCallback, useEffect, useRef } from 'react';

import { utc_isOverXSeconds } from '@/core/dates/staleness';
import { useStillOpen } from '@/core/hooks/useStillOpen';
import { persist } from '@/core/requests/persist';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { EMPTY_VALUES } from '@/core/values';

import type { ProgrammeCoupon } from '../coupons';
import { getProgramInviteRedeemableList } from './service';

/** In milliseconds. Of several calls within this time only the last counts. */
const pause = 1000;
/** In seconds. What came in less long ago is asked for only by force. */
const freshFor = 45;

/** The account's invitations to programmes, kept fresh. */
export function useProgramInvitesList(force = false): [invites: ProgrammeCoupon[], refresh: () => void] {
  const invites = useAppSelector((state) => state.Redeemable.programInvites);
  const waiting = useRef<ReturnType<typeof setTimeout>>(undefined);
  const isRunning = useRef(false);
  const stillOpen = useStillOpen();

  const refresh = useCallback(() => {
    clearTimeout(waiting.current);
    waiting.current = setTimeout(async () => {
      const isDue = force || utc_isOverXSeconds(store.getState().Redeemable.programInvitesLastUpdate, freshFor);
      if (isRunning.current || !isDue) return;
      isRunning.current = true;
      await persist(getProgramInviteRedeemableList, stillOpen).catch(EMPTY_VALUES.emptyFunction);
      isRunning.current = false;
    }, pause);
  }, [force, stillOpen]);

  useEffect(() => {
    refresh();
    return () => clearTimeout(waiting.current);
  }, [refresh]);
  return [invites, refresh];
}
