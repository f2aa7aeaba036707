import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { useAppSelector } from '@/core/store/useAppSelector';

import { ODBookingStatus } from './constants';
import type { ODBooking } from './schemas';
import type { OnDemandState } from './slice';

/** Single bookings are fetched more often than the list, so `bookingsObj` can contain newer versions. */
export const selectBookings = ({ bookings, bookingsObj }: OnDemandState): ODBooking[] =>
  bookings.map((booking) => bookingsObj[booking._id] ?? booking);

export const useODBooking = (bookingID: string) => useAppSelector((state) => state.OnDemand.bookingsObj[bookingID]);

/** Contrary to its name, `bannerVisibility` contains true for hidden banners. */
export const hasHiddenBanner = ({ bannerVisibility }: OnDemandState, bookingID: string) =>
  Boolean(bannerVisibility[bookingID]);

export const useIsBannerHidden = (bookingID: string) =>
  useAppSelector((state) => hasHiddenBanner(state.OnDemand, bookingID));

/** The patient can't book another doctor while a booking is pending. */
export const isPending = ({ status }: ODBooking) =>
  status === ODBookingStatus.forPayment || status === ODBookingStatus.forApproval;

export const isAccepted = (booking?: ODBooking) => booking?.status === ODBookingStatus.accepted;

const threeHoursMs = 3 * 60 * 60 * 1000;

/** A booking is recent for three hours. After that, the patient can no longer expect the consultation. */
export function isRecent({ bookingdate = '' }: ODBooking): boolean {
  const bookingAgeMs = getCurrentTime().diff(toInstant(bookingdate));
  // A date far in the future isn't recent either.
  return Math.abs(bookingAgeMs) < threeHoursMs;
}

export function getDeclineReason({ status, rejectreason }: ODBooking): string | undefined {
  const isBookingDeclined = status === ODBookingStatus.declined;
  const hasReason = !!rejectreason?.trim();
  return isBookingDeclined && hasReason ? rejectreason : undefined;
}
