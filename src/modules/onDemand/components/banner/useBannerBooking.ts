import { useEffect } from 'react';

import { isServerTimeKnown } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { useQuery } from '@/core/reading/useQuery';
import { ensureServerTime } from '@/core/serverTime';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useOnReconnect } from '@/modules/realtime/SocketContext';

import {
  hasHiddenBanner,
  isAccepted,
  isPending,
  isRecent,
  selectBookings,
  useIsBannerHidden,
  useODBooking,
} from '../../bookings';
import { useODBookingFetcher, useTokenFetcherForODBooking } from '../../fetchers';
import type { ODBooking } from '../../schemas';
import { getODBookings } from '../../service';
import { OnDemand } from '../../slice';

function canShowInBanner(booking: ODBooking): boolean {
  if (isAccepted(booking) || !isRecent(booking)) return false;
  const isLater = ({ bookingdate = '' }: ODBooking) =>
    toInstant(bookingdate).isAfter(toInstant(booking.bookingdate ?? ''));
  const acceptedBookings = selectBookings(store.getState().OnDemand).filter(isAccepted);
  return !acceptedBookings.some(isLater);
}

/** Returns the booking that the status banner shows, and keeps it up to date. */
export function useBannerBooking(): ODBooking | undefined {
  const bookingID = useAppSelector((state) => state.OnDemand.focusedBooking);
  const booking = useODBooking(bookingID);
  const isBannerHidden = useIsBannerHidden(bookingID);
  const isScreenFocused = useIsFocused();
  useODBookingFetcher(bookingID);
  useTokenFetcherForODBooking(bookingID);

  // The list is fetched again when `bookingStatus` changes. So wait for the first status, to avoid a second request.
  const bookingStatus = booking?.status;
  const isWaitingForBooking = !!bookingID && !bookingStatus;
  const { isLoaded: isListLoaded, refreshSilently: refreshList } = useQuery(getODBookings, [bookingStatus], {
    enabled: !isWaitingForBooking,
  });
  useOnReconnect(refreshList);
  const bookings = useAppSelector((state) => state.OnDemand.bookings);
  // `selectBannerBooking` reads `bookings` from the store, so this effect depends on it.
  useEffect(() => {
    if (isListLoaded) void selectBannerBooking();
  }, [isListLoaded, bookings]);

  // `canShowInBanner` reads the stored list, so this effect depends on `bookings`.
  useEffect(() => {
    // `canShowInBanner` calculates the booking's age from the server time.
    const canCheckAge = isScreenFocused && isServerTimeKnown() && !!booking?.bookingdate;
    const isOutdated = canCheckAge && !canShowInBanner(booking);
    if (isBannerHidden || isOutdated) store.dispatch(OnDemand.setFocus(''));
  }, [isBannerHidden, isScreenFocused, booking, bookings]);

  // The effect above removes a hidden or accepted booking only after this render.
  if (isBannerHidden || isAccepted(booking)) return undefined;
  return booking;
}

/**
 * A pending booking replaces the booking in the banner, because the patient may have booked again on another device.
 * Other bookings only fill an empty banner.
 */
async function selectBannerBooking(): Promise<void> {
  // `canShowInBanner` calculates the booking's age from the server time.
  await ensureServerTime();
  const { OnDemand: onDemandState } = store.getState();
  const possibleBookings = selectBookings(onDemandState).filter(canShowInBanner);
  const pendingBooking = possibleBookings.find(isPending);
  const isBannerEmpty = !onDemandState.focusedBooking;
  const selectedBooking = isBannerEmpty ? (pendingBooking ?? possibleBookings[0]) : pendingBooking;
  if (!selectedBooking || hasHiddenBanner(onDemandState, selectedBooking._id)) return;
  store.dispatch(OnDemand.setFocus(selectedBooking._id));
}
