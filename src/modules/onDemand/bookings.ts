import { instantNow } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { useAppSelector } from '@/core/store/useAppSelector';

import { ODBookingStatus } from './constants';
import type { ODBooking } from './replies';
import type { OnDemandState } from './slice';

/** The last list. A single request is fetched more often, so each counts by its newest record. */
export const newestBookings = ({ bookings, bookingsObj }: OnDemandState): ODBooking[] =>
  bookings.map((booking) => bookingsObj[booking._id] ?? booking);

export const useODBooking = (bookingID: string) => useAppSelector((state) => state.OnDemand.bookingsObj[bookingID]);

export const useIsBannerHidden = (bookingID: string) =>
  useAppSelector((state) => Boolean(state.OnDemand.bannerVisibility[bookingID]));

/** The patient has yet to pay, or the doctor to answer: until then no other doctor can be asked. */
export const isPending = ({ status }: ODBooking) =>
  status === ODBookingStatus.forPayment || status === ODBookingStatus.forApproval;

export const isAccepted = (booking?: ODBooking) => booking?.status === ODBookingStatus.accepted;

/** For how long a request to consult "now" can mean that. */
export const isRecent = ({ bookingdate = '' }: ODBooking) =>
  Math.abs(instantNow().diff(toInstant(bookingdate), 'hour')) <= 2;

/** Why the doctor declined, where the doctor said anything. */
export const reasonOfRefusal = ({ status, rejectreason }: ODBooking) =>
  status === ODBookingStatus.declined && rejectreason?.trim() ? rejectreason : undefined;
