import { type ActionsOf, createReducer } from '@/core/store/createReducer';
import type { DoctorDetails } from '@/modules/queueTokens/types';

import { REFERENCE_DATA_INDICES } from './constants';
import { DEFAULT_FILTER } from './filters';
import type {
  BookingFilters,
  DirectoryHitsResult,
  KnownDoctor,
  ReferenceCategory,
  ReferenceItem,
  ReferenceMaps,
} from './types';

export type BookingState = {
  /** By name; a list when it was loaded by itself. */
  'doctor-societies': Record<string, ReferenceItem> | ReferenceItem[];
  'doctor-hmos': ReferenceItem[];
  'doctor-hospitals': ReferenceItem[];
  'doctor-specializations': ReferenceItem[];
  'doctor-specialization-categories': ReferenceItem[];
  'doctor-locations': ReferenceItem[];
  'doctor-conditions': ReferenceItem[];
  'doctor-services': ReferenceItem[];
  'doctor-name'?: ReferenceItem[];
  referenceData: ReferenceMaps;
  allReferenceLastUpdate: string | null;
  filters: BookingFilters;
  /** The specialty among them is the app's proposal, not the patient's choice. */
  proposesSpecialty: boolean;
  /** By usertag. */
  doctorData: Record<string, KnownDoctor>;
  /** The usertag of each doctor id. */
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
  proposesSpecialty: false,
  doctorData: {},
  doctorIDMap: {},
  temporaryData: {},
};

type FiltersUpdate = { filters: BookingFilters; isFromLink?: boolean; proposesSpecialty?: boolean };

export const Booking = {
  appendAllReferenceData: ({ data }: { data: ReferenceCategory[] }) =>
    ({ type: 'booking/append_all_reference_data', data, lastUpdated: new Date().toISOString() }) as const,
  appendReferenceData: ({ data }: { data: ReferenceCategory }) =>
    ({ type: 'booking/append_reference_data', data }) as const,
  /** Replaces the filters whole. A link's search may begin further on, but none that is made from it. */
  updateFilters: ({ filters, isFromLink, proposesSpecialty }: FiltersUpdate) =>
    ({
      type: 'booking/update_filters',
      proposesSpecialty,
      data: filters.offset && !isFromLink ? { ...filters, offset: 0 } : filters,
    }) as const,
  updateDoctorData: (data: DoctorDetails) =>
    ({ type: 'booking/UPDATE_DOCTORDATA', data, lastUpdated: new Date().toISOString() }) as const,
  save: (payload: Partial<DirectoryHitsResult>) => ({ type: 'booking/SAVE', payload }) as const,
  /** @unused */
  saveTempData: (payload: Record<string, unknown>) => ({ type: 'booking/SAVE_TEMP_DATA', payload }) as const,
};

const { SOCIETIES, SPECIALIZATION } = REFERENCE_DATA_INDICES;
const indices = new Set<string>(Object.values(REFERENCE_DATA_INDICES));

/** A list that the app doesn't know is passed over: its name could be that of any field here. */
const withList = (state: BookingState, { category, values }: ReferenceCategory): BookingState =>
  indices.has(category) ? { ...state, [category]: values } : state;

function withListAndNames(state: BookingState, list: ReferenceCategory): BookingState {
  const { category, values } = list;
  if (category !== SOCIETIES && category !== SPECIALIZATION) return withList(state, list);
  const byName = Object.fromEntries(values.map((item) => [item.name, item]));
  return {
    ...state,
    [category]: category === SOCIETIES ? byName : values,
    referenceData: { ...state.referenceData, [category]: byName },
  };
}

export const bookingReducer = createReducer<BookingState, ActionsOf<typeof Booking>>(initialState, {
  'booking/append_all_reference_data': (state, { data, lastUpdated }) =>
    data.reduce(withListAndNames, { ...state, allReferenceLastUpdate: lastUpdated }),
  'booking/append_reference_data': (state, { data }) => withList(state, data),
  'booking/update_filters': (state, { data, proposesSpecialty }) => {
    const isSame = data.specializations === state.filters.specializations;
    return { ...state, filters: data, proposesSpecialty: proposesSpecialty ?? (isSame && state.proposesSpecialty) };
  },
  'booking/UPDATE_DOCTORDATA': (state, { data, lastUpdated }) => {
    const { profiletag, doctorid } = data;
    if (!profiletag) return state;
    return {
      ...state,
      doctorData: { ...state.doctorData, [profiletag]: { ...data, __lastUpdated: lastUpdated } },
      doctorIDMap: doctorid ? { ...state.doctorIDMap, [doctorid]: profiletag } : state.doctorIDMap,
    };
  },
  'booking/SAVE': (state, { payload: { hits = [] } }) => {
    if (!hits.length) return state;
    const doctorData = { ...state.doctorData };
    const doctorIDMap = { ...state.doctorIDMap };
    for (const { _source } of hits) {
      const { usertag, doctorid, professional } = _source;
      if (!usertag) continue;
      if (doctorid) doctorIDMap[doctorid] = usertag;
      doctorData[usertag] = { ...doctorData[usertag], professional };
    }
    return { ...state, doctorData, doctorIDMap };
  },
  'booking/SAVE_TEMP_DATA': (state, { payload }) => ({
    ...state,
    temporaryData: { ...state.temporaryData, ...payload },
  }),
});
