import { type ActionsOf, reducerOf } from '@/core/store/reducerOf';
import type { DoctorDetails } from '@/modules/queueTokens/types';

import { DEFAULT_FILTER } from './filters';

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
  filters: DEFAULT_FILTER,
  doctorData: {},
  doctorIDMap: {},
  temporaryData: {},
};

export const Booking = {
  updateDoctorData: (data: DoctorDetails) =>
    ({ type: 'booking/UPDATE_DOCTORDATA', data, lastUpdated: new Date().toISOString() }) as const,
};

export const bookingReducer = reducerOf<BookingState, ActionsOf<typeof Booking>>(initialState, {
  'booking/UPDATE_DOCTORDATA': (state, { data, lastUpdated }) => {
    const { profiletag, doctorid } = data;
    if (!profiletag) return state;
    return {
      ...state,
      doctorData: { ...state.doctorData, [profiletag]: { ...data, __lastUpdated: lastUpdated } },
      doctorIDMap: doctorid ? { ...state.doctorIDMap, [doctorid]: profiletag } : state.doctorIDMap,
    };
  },
});
