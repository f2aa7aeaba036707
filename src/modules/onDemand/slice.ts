import { type ActionsOf, createReducer } from '@/core/store/createReducer';
import type { BookingFilters } from '@/modules/directory/types';

import type { ODBooking } from './schemas';

type DoctorSearch = {
  /** The filters of the patient's last doctor search. */
  filters: BookingFilters;
  /** The specialties of the booked doctor. */
  specialty?: string[];
};

export type OnDemandState = {
  bookings: ODBooking[];
  /** The newest version of each booking, by booking ID. */
  bookingsObj: Record<string, ODBooking>;
  /** The ID of the booking that the status banner shows. '' if there is no banner. */
  focusedBooking: string;
  /** By booking ID. Contrary to the name, true means that the patient has hidden the booking's banner. */
  bannerVisibility: Record<string, boolean>;
  /** The doctor search before each booking, by booking ID. */
  bookingFilters: Record<string, DoctorSearch>;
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
  setBookingFilters: (payload: { bookingID: string; value: DoctorSearch }) =>
    ({ type: 'OnDemand/setBookingFilters', payload }) as const,
};

const indexBookingsByID = (bookings: ODBooking[]) =>
  Object.fromEntries(bookings.map((booking) => [booking._id, booking]));

export const onDemandReducer = createReducer<OnDemandState, ActionsOf<typeof OnDemand>>(initialState, {
  'OnDemand/saveBookings': (state, { payload }) => ({
    ...state,
    bookings: payload,
    bookingsObj: { ...state.bookingsObj, ...indexBookingsByID(payload) },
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
