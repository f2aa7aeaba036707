import { useEffect } from 'react';

import { isServerTimeKnown } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { useRead } from '@/core/reading/useRead';
import { ensureServerTime } from '@/core/serverTime';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useOnReconnect } from '@/modules/realtime/SocketContext';

import { isAccepted, isPending, isRecent, selectBookings, useIsBannerHidden, useODBooking } from '../../bookings';
import { useODBookingFetcher, useTokenFetcherForODBooking } from '../../fetchers';
import type { ODBooking } from '../../schemas';
import { getODBookings } from '../../service';
import { OnDemand } from '../../slice';

/** Whether the banner should show the booking. A failed booking is outdated once a later booking was accepted. */
function isRelevant(booking: ODBooking): boolean {
  const isLater = ({ bookingdate = '' }: ODBooking) =>
    toInstant(bookingdate).isAfter(toInstant(booking.bookingdate ?? ''));
  const acceptedBookings = selectBookings(store.getState().OnDemand).filter(isAccepted);
  return isRecent(booking) && !isAccepted(booking) && !acceptedBookings.some(isLater);
}

/** Selects the booking for the status banner and keeps it up to date. `undefined` hides the banner. */
export function useBannerBooking(): ODBooking | undefined {
  const bookingID = useAppSelector((state) => state.OnDemand.focusedBooking);
  const booking = useODBooking(bookingID);
  const isHidden = useIsBannerHidden(bookingID);
  const isScreenFocused = useIsFocused();
  useODBookingFetcher(bookingID);
  useTokenFetcherForODBooking(bookingID);

  const status = booking?.status;
  const { isLoaded: isListLoaded, refreshSilently: refreshList } = useRead(getODBookings, [status], {
    enabled: !!status || !bookingID,
  });
  useOnReconnect(refreshList);
  const bookings = useAppSelector((state) => state.OnDemand.bookings);
  useEffect(() => {
    if (isListLoaded) void selectBannerBooking();
  }, [isListLoaded, bookings]);

  useEffect(() => {
    const isOutdated = isScreenFocused && isServerTimeKnown() && booking?.bookingdate && !isRelevant(booking);
    if (isHidden || isOutdated) store.dispatch(OnDemand.setFocus(''));
  }, [isHidden, isScreenFocused, booking, bookings]);

  return isHidden || isAccepted(booking) ? undefined : booking;
}

/** A pending booking replaces the current one in the banner: it may have been made on another device. */
async function selectBannerBooking() {
  await ensureServerTime();
  const { OnDemand: state } = store.getState();
  const relevantBookings = selectBookings(state).filter(isRelevant);
  const defaultBooking = state.focusedBooking ? undefined : relevantBookings[0];
  const selected = relevantBookings.find(isPending) ?? defaultBooking;
  if (selected && !state.bannerVisibility[selected._id]) store.dispatch(OnDemand.setFocus(selected._id));
}
