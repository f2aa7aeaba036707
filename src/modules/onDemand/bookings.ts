import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { useAppSelector } from '@/core/store/useAppSelector';

import { ODBookingStatus } from './constants';
import type { ODBooking } from './schemas';
import type { OnDemandState } from './slice';

/** The booking list, with the newest record of each booking: single bookings are fetched more often than the list. */
export const selectBookings = ({ bookings, bookingsObj }: OnDemandState): ODBooking[] =>
  bookings.map((booking) => bookingsObj[booking._id] ?? booking);

export const useODBooking = (bookingID: string) => useAppSelector((state) => state.OnDemand.bookingsObj[bookingID]);

export const useIsBannerHidden = (bookingID: string) =>
  useAppSelector((state) => Boolean(state.OnDemand.bannerVisibility[bookingID]));

/** Waiting for the payment or for the doctor. The patient can't book another doctor meanwhile. */
export const isPending = ({ status }: ODBooking) =>
  status === ODBookingStatus.forPayment || status === ODBookingStatus.forApproval;

export const isAccepted = (booking?: ODBooking) => booking?.status === ODBookingStatus.accepted;

/** Whether the booking was made less than three hours ago: an older one is no longer a request to consult now. */
export function isRecent({ bookingdate = '' }: ODBooking): boolean {
  const hoursSinceBooking = getCurrentTime().diff(toInstant(bookingdate), 'hour');
  return Math.abs(hoursSinceBooking) <= 2;
}

export function getDeclineReason({ status, rejectreason }: ODBooking): string | undefined {
  const hasReason = status === ODBookingStatus.declined && rejectreason?.trim();
  return hasReason ? rejectreason : undefined;
}
