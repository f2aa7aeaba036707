import { reducerOf } from '@/core/store/reducerOf';

export type OnDemandState = {
  bookings: unknown[];
  bookingsObj: Record<string, unknown>;
  focusedBooking: string;
  bannerVisibility: Record<string, boolean>;
  bookingFilters: Record<string, unknown>;
};

const initialState: OnDemandState = {
  bookings: [],
  bookingsObj: {},
  focusedBooking: '',
  bannerVisibility: {},
  bookingFilters: {},
};

export const OnDemand = {};

export const onDemandReducer = reducerOf<OnDemandState, never>(initialState, {});
