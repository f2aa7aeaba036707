import { useAppSelector } from '@/core/store/useAppSelector';

import { ODBookingStatus } from './constants';
import type { ODBooking } from './replies';

export const useODBooking = (bookingID: string) => useAppSelector((state) => state.OnDemand.bookingsObj[bookingID]);

export const useIsBannerHidden = (bookingID: string) =>
  useAppSelector((state) => Boolean(state.OnDemand.bannerVisibility[bookingID]));

export const isAccepted = (booking?: ODBooking) => booking?.status === ODBookingStatus.accepted;

/** Why the doctor declined, where the doctor said anything. */
export const reasonOfRefusal = ({ status, rejectreason }: ODBooking) =>
  status === ODBookingStatus.declined && rejectreason?.trim() ? rejectreason : undefined;
