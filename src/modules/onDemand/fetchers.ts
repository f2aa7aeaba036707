import { useEffect, useEffectEvent, useReducer } from 'react';

import { useInFront } from '@/core/hooks/useInFront';
import { getUniqueContents } from '@/core/lists';
import { FetchAccountDetails } from '@/modules/accounts/details';

import { isAccepted, useIsBannerHidden, useODBooking } from './bookings';
import { refreshODBooking } from './service';

const refreshPeriod = 15_000;

/** Keeps a request fresh while its screen is in front, unless its banner is hidden. Gives the way to fetch it at once. */
export function useODBookingFetcher(bookingID: string, onSettled?: () => void): () => void {
  const isInFront = useInFront();
  const isHidden = useIsBannerHidden(bookingID);
  const [round, refresh] = useReducer((count: number) => count + 1, 0);
  const settle = useEffectEvent(() => onSettled?.());

  // biome-ignore lint/correctness/useExhaustiveDependencies: each round fetches anew
  useEffect(() => {
    if (isHidden || !bookingID) return settle();
    if (!isInFront) return;
    void refreshODBooking(bookingID).then(() => settle());
    const timer = setTimeout(refresh, refreshPeriod);
    return () => clearTimeout(timer);
  }, [bookingID, isInFront, isHidden, round]);
  return refresh;
}

/** An accepted request brings a patient record: without it no call of its consultation rings. */
export function useTokenFetcherForODBooking(bookingID: string): void {
  const booking = useODBooking(bookingID);
  const session = (isAccepted(booking) && booking?.session) || [];
  const tokenKey = getUniqueContents(session.map(({ token }) => token)).join();
  useEffect(() => {
    if (tokenKey) FetchAccountDetails().catch(() => {});
  }, [tokenKey]);
}
