import { type ActionsOf, reducerOf } from '@/core/store/reducerOf';
import type { BookingFilters } from '@/modules/directory/types';

import type { ODBooking } from './replies';

/** The search that led to a request, and its doctor's specialties. */
type Origin = { filters: BookingFilters; specialty?: string[] };

export type OnDemandState = {
  /** The last list, in the back end's order. */
  bookings: ODBooking[];
  /** The newest record of every request. */
  bookingsObj: Record<string, ODBooking>;
  /** The request that the banner follows. */
  focusedBooking: string;
  /** True for a request whose banner the patient has hidden. */
  bannerVisibility: Record<string, boolean>;
  bookingFilters: Record<string, Origin>;
};

const initialState: OnDemandState = {
  bookings: [],
  bookingsObj: {},
  focusedBooking: '',
  bannerVisibility: {},
  bookingFilters: {},
};

export const OnDemand = {
  saveBookings: (payload: ODBooking[]) => ({ type: 'OnDemand/saveBookings', payload }) as const,
  saveBookingDetails: (payload: ODBooking) => ({ type: 'OnDemand/saveBookingDetails', payload }) as const,
  setFocus: (payload: string) => ({ type: 'OnDemand/setFocus', payload }) as const,
  setBannerVisibility: (payload: { bookingID: string; value: boolean }) =>
    ({ type: 'OnDemand/setBannerVisibility', payload }) as const,
  setBookingFilters: (payload: { bookingID: string; value: Origin }) =>
    ({ type: 'OnDemand/setBookingFilters', payload }) as const,
};

const arrToObj = (bookings: ODBooking[]) => Object.fromEntries(bookings.map((booking) => [booking._id, booking]));

export const onDemandReducer = reducerOf<OnDemandState, ActionsOf<typeof OnDemand>>(initialState, {
  'OnDemand/saveBookings': (state, { payload }) => ({
    ...state,
    bookings: payload,
    bookingsObj: { ...state.bookingsObj, ...arrToObj(payload) },
  }),
  'OnDemand/saveBookingDetails': (state, { payload }) => ({
    ...state,
    bookingsObj: { ...state.bookingsObj, [payload._id]: payload },
  }),
  'OnDemand/setFocus': (state, { payload }) => ({ ...state, focusedBooking: payload }),
  'OnDemand/setBannerVisibility': (state, { payload }) => ({
    ...state,
    bannerVisibility: { ...state.bannerVisibility, [payload.bookingID]: payload.value },
  }),
  'OnDemand/setBookingFilters': (state, { payload }) => ({
    ...state,
    bookingFilters: { ...state.bookingFilters, [payload.bookingID]: payload.value },
  }),
});
