import { useEffect, useEffectEvent, useReducer } from 'react';

import { useInFront } from '@/core/hooks/useInFront';
import { getUniqueContents } from '@/core/lists';
import { getTokenObject } from '@/core/requests/account';
import { store } from '@/core/store/store';
import { FetchAccountDetails } from '@/modules/accounts/details';
import { verifyAndGetTokenDetailsBatched } from '@/modules/queueTokens/service';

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

/** Loads doctor and patient of an accepted request's consultation, so that its call can show them. */
export function useTokenFetcherForODBooking(bookingID: string): void {
  const booking = useODBooking(bookingID);
  const session = (isAccepted(booking) && booking?.session) || [];
  const tokenKey = getUniqueContents(session.map(({ token }) => token)).join();
  useEffect(() => {
    if (tokenKey) loadRecords(tokenKey.split(',')).catch(() => {});
  }, [tokenKey]);
}

async function loadRecords(tokens: string[]) {
  await FetchAccountDetails();
  const known = store.getState().DoctorPatientsList.data;
  const records = tokens.filter((token) => !known[token]).flatMap((token) => getTokenObject(token) ?? []);
  await verifyAndGetTokenDetailsBatched(records.filter(({ accesstoken }) => accesstoken));
}
