import { useCallback, useEffect } from 'react';

import { utc_isOverXSeconds } from '@/core/dates/staleness';
import { useTimer } from '@/core/hooks/useTimer';
import { useRead } from '@/core/reading/useRead';
import { whenQuiet } from '@/core/reading/whenQuiet';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';

import type { ProgrammeCoupon } from '../coupons';
import { getProgramInviteRedeemableList } from './service';

/** In milliseconds. Of several calls within this time only the last counts. */
const pause = 1000;
/** In seconds. What came in less long ago is asked for only by force. */
const freshFor = 45;

/** The account's invitations to programmes, kept fresh. */
export function useProgramInvitesList(force = false): [invites: ProgrammeCoupon[], refresh: () => void] {
  const invites = useAppSelector((state) => state.Redeemable.programInvites);
  const timer = useTimer();
  const read = async () => {
    const isDue = force || utc_isOverXSeconds(store.getState().Redeemable.programInvitesLastUpdate, freshFor);
    if (isDue) await getProgramInviteRedeemableList();
  };
  const { catchUp } = useRead(read, [force], { isWanted: false });
  const refresh = useCallback(() => timer.start(pause, () => whenQuiet(catchUp)), [timer, catchUp]);
  useEffect(refresh, [refresh]);
  return [invites, refresh];
}
