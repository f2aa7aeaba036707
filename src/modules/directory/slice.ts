import { type ActionsOf, createReducer } from '@/core/store/createReducer';
import type { DoctorDetails } from '@/modules/queueTokens/types';

import { REFERENCE_DATA_INDICES } from './constants';
import { DEFAULT_FILTER } from './filters';
import type {
  BookingFilters,
  DirectoryHitsResult,
  ReferenceCategory,
  ReferenceItem,
  ReferenceMaps,
  StoredDoctor,
} from './types';

export type BookingState = {
  /**
   * `appendAllReferenceData` saves an object whose keys are the names of the societies. `appendReferenceData` saves an
   * array.
   */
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
  /** Whether the specialty in `filters` was chosen by the app and not by the patient. */
  proposesSpecialty: boolean;
  /** The doctors by usertag, which identifies a doctor in the directory. */
  doctorData: Record<string, StoredDoctor>;
  /** The doctors' usertags by doctor id. */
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
  /** Replaces all filters. The new search starts at the first result, unless a link contains another offset. */
  updateFilters: ({ filters, isFromLink, proposesSpecialty }: FiltersUpdate) =>
    ({
      type: 'booking/update_filters',
      proposesSpecialty,
      data: filters.offset && !isFromLink ? { ...filters, offset: 0 } : filters,
    }) as const,
  updateDoctorData: (data: DoctorDetails) =>
    ({ type: 'booking/UPDATE_DOCTORDATA', data, lastUpdated: new Date().toISOString() }) as const,
  /** Saves the specialties of the doctors that a search has found. */
  save: (payload: Partial<DirectoryHitsResult>) => ({ type: 'booking/SAVE', payload }) as const,
  /** @unused */
  saveTempData: (payload: Record<string, unknown>) => ({ type: 'booking/SAVE_TEMP_DATA', payload }) as const,
};

const { SOCIETIES, SPECIALIZATION } = REFERENCE_DATA_INDICES;
const knownListIds: string[] = Object.values(REFERENCE_DATA_INDICES);

/**
 * Adds a reference list to the state, or replaces the previous one. Ignores a list with an unknown id, because this id
 * could be the name of another field of the state.
 */
function addList(state: BookingState, { category: listId, values }: ReferenceCategory): BookingState {
  const isKnownList = knownListIds.includes(listId);
  return isKnownList ? { ...state, [listId]: values } : state;
}

/** Adds a reference list to the state. Also adds specialties and societies to `referenceData`, with names as keys. */
function addListWithNames(state: BookingState, referenceList: ReferenceCategory): BookingState {
  const { category: listId, values: items } = referenceList;
  const needsItemsByName = listId === SOCIETIES || listId === SPECIALIZATION;
  if (!needsItemsByName) return addList(state, referenceList);

  const itemsByName = Object.fromEntries(items.map((item) => [item.name, item]));
  const referenceData = { ...state.referenceData, [listId]: itemsByName };
  // `state['doctor-societies']` is an object with names as keys, and `state['doctor-specializations']` is an array.
  const storedItems = listId === SOCIETIES ? itemsByName : items;
  return { ...state, [listId]: storedItems, referenceData };
}

export const bookingReducer = createReducer<BookingState, ActionsOf<typeof Booking>>(initialState, {
  'booking/append_all_reference_data': (state, { data: lists, lastUpdated }) =>
    lists.reduce(addListWithNames, { ...state, allReferenceLastUpdate: lastUpdated }),
  'booking/append_reference_data': (state, { data: list }) => addList(state, list),
  'booking/update_filters': (state, { data: filters, proposesSpecialty }) => {
    const isSameSpecialty = filters.specializations === state.filters.specializations;
    const isStillProposed = isSameSpecialty && state.proposesSpecialty;
    return { ...state, filters, proposesSpecialty: proposesSpecialty ?? isStillProposed };
  },
  'booking/UPDATE_DOCTORDATA': (state, { data: doctor, lastUpdated }) => {
    const { profiletag, doctorid } = doctor;
    if (!profiletag) return state;
    return {
      ...state,
      doctorData: { ...state.doctorData, [profiletag]: { ...doctor, __lastUpdated: lastUpdated } },
      doctorIDMap: doctorid ? { ...state.doctorIDMap, [doctorid]: profiletag } : state.doctorIDMap,
    };
  },
  'booking/SAVE': (state, { payload: { hits = [] } }) => {
    if (!hits.length) return state;
    const doctorData = { ...state.doctorData };
    const doctorIDMap = { ...state.doctorIDMap };
    for (const { _source: doctor } of hits) {
      const { usertag, doctorid, professional } = doctor;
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
