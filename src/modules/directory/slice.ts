import { reducerOf } from '@/core/store/reducerOf';

export type BookingState = {
  'doctor-societies': Record<string, unknown>;
  'doctor-hmos': unknown[];
  'doctor-hospitals': unknown[];
  'doctor-specializations': unknown[];
  'doctor-specialization-categories': unknown[];
  'doctor-locations': unknown[];
  'doctor-conditions': unknown[];
  'doctor-services': unknown[];
  referenceData: Record<string, unknown>;
  allReferenceLastUpdate: string | null;
  filters: Record<string, unknown>;
  doctorData: Record<string, unknown>;
  doctorIDMap: Record<string, string>;
  temporaryData: Record<string, unknown>;
};

const initialState: BookingState = {
  'doctor-societies': {},
  'doctor-hmos': [],
  'doctor-hospitals': [],
  'doctor-specializations': [],
  'doctor-specialization-categories': [],
  'doctor-locations': [],
  'doctor-conditions': [],
  'doctor-services': [],
  referenceData: {},
  allReferenceLastUpdate: null,
  filters: { limit: 10, offset: 0 },
  doctorData: {},
  doctorIDMap: {},
  temporaryData: {},
};

export const Booking = {};

export const bookingReducer = reducerOf<BookingState, never>(initialState, {});
