import { toInstant, toISOString } from '@/core/dates/instants';
import { type ActionsOf, createReducer } from '@/core/store/createReducer';

import { BABYBOOK_SCREEN_VIEW_COUNT_TYPES, type PreviewChoice } from './constants';
import type {
  DataRequest,
  DoctorDose,
  DoctorMeasurement,
  LastVisit,
  ParentDose,
  ParentMeasurement,
  PastConsultation,
  ReferenceDose,
  UpcomingDose,
} from './schemas';

type ViewCount = { type: string; count: number; lastUpdated: string };
type OfBaby<Value> = { token: string; value: Value };

/** The maps go by the baby's token; the three lists of doses are the selected baby's. */
export type BabyBookState = {
  immunizationsReference: ReferenceDose[];
  /** A patient key. */
  selectedBabyID: string | null;
  lastVisit: Record<string, LastVisit | undefined>;
  growthData: Record<string, DoctorMeasurement[]>;
  patientGrowthData: Record<string, ParentMeasurement[]>;
  pastConsultationsInfo: Record<string, Record<string, PastConsultation>>;
  pastConsultationsPQEList: Record<string, string[]>;
  upcomingImmunizations: UpcomingDose[];
  whitelistedTokens: Record<string, true>;
  lastAppointmentPQEID: string | null;
  immunizationData: DoctorDose[];
  patientImmunizationData: ParentDose[];
  /** Until then the empty lists of doses say nothing about the selected baby. */
  immunizationsLoaded: boolean;
  lastDataRequestDate: Record<string, Partial<Record<DataRequest['type'], string>>>;
  screenViewCount: Record<string, ViewCount>;
  selectedPreview: PreviewChoice | null;
};

const emptiedBySelection = {
  lastVisit: {},
  growthData: {},
  pastConsultationsPQEList: {},
  upcomingImmunizations: [],
  immunizationData: [],
  patientImmunizationData: [],
  immunizationsLoaded: false,
};

const initialState: BabyBookState = {
  ...emptiedBySelection,
  immunizationsReference: [],
  selectedBabyID: null,
  patientGrowthData: {},
  pastConsultationsInfo: {},
  whitelistedTokens: {},
  lastAppointmentPQEID: null,
  lastDataRequestDate: {},
  screenViewCount: {},
  selectedPreview: null,
};

export const BabyBook = {
  updateLastVisit: (payload: OfBaby<LastVisit | undefined>) => ({ type: 'UPDATE_LAST_VISIT', payload }) as const,
  /** Empties what was fetched, also for the same baby: screens go through `selectBaby`. */
  setSelectedBabyID: (payload: string | null) => ({ type: 'SET_SELECTED_BABY_ID', payload }) as const,
  updateGrowthData: (payload: OfBaby<DoctorMeasurement[]>) => ({ type: 'UPDATE_GROWTH_DATA', payload }) as const,
  updatePatientGrowthData: (payload: OfBaby<ParentMeasurement[]>) =>
    ({ type: 'UPDATE_PATIENT_GROWTH_DATA', payload }) as const,
  setPastConsultations: (payload: OfBaby<PastConsultation[]>) => ({ type: 'SET_PAST_CONSULTATIONS', payload }) as const,
  updatePastConsultations: (payload: OfBaby<PastConsultation[]>) =>
    ({ type: 'UPDATE_PAST_CONSULTATIONS', payload }) as const,
  setImmunizationsReferenceData: (payload: ReferenceDose[]) => ({ type: 'SET_REFERENCE_DATA', payload }) as const,
  setUpcomingImmunizations: (payload: UpcomingDose[]) => ({ type: 'SET_UPCOMING_IMMUNIZATIONS', payload }) as const,
  setWhitelistedTokens: (payload: string[]) => ({ type: 'SET_WHITELISTED_TOKENS', payload }) as const,
  setLastAppointmentPQEID: (payload: string) => ({ type: 'SET_LAST_APPOINTMENT_PQE_ID', payload }) as const,
  setImmunizationData: (payload: DoctorDose[]) => ({ type: 'SET_IMMUNIZATION_DATA', payload }) as const,
  setPatientImmunizationData: (payload: ParentDose[]) => ({ type: 'SET_PATIENT_IMMUNIZATION_DATA', payload }) as const,
  setImmunizationsLoaded: () => ({ type: 'SET_IMMUNIZATIONS_LOADED' }) as const,
  setLastDataRequestDate: (payload: OfBaby<DataRequest>) => ({ type: 'SET_LAST_DATA_REQUEST_DATE', payload }) as const,
  /** Adds `count` to the counter of that type. */
  updateScreenViewCount: ({
    type = BABYBOOK_SCREEN_VIEW_COUNT_TYPES.GENERAL,
    count = 1,
    lastUpdated = toISOString(),
  }: Partial<ViewCount> = {}) => ({ type: 'UPDATE_SCREEN_VIEW_COUNT', payload: { type, count, lastUpdated } }) as const,
  setSelectedPreview: (payload: PreviewChoice) => ({ type: 'SET_SELECTED_PREVIEW', payload }) as const,
};

export const babyBookReducer = createReducer<BabyBookState, ActionsOf<typeof BabyBook>>(initialState, {
  UPDATE_LAST_VISIT: (state, { payload: { token, value } }) => ({
    ...state,
    lastVisit: { ...state.lastVisit, [token]: value },
  }),
  SET_SELECTED_BABY_ID: (state, { payload }) => ({ ...state, ...emptiedBySelection, selectedBabyID: payload }),
  UPDATE_GROWTH_DATA: (state, { payload: { token, value } }) => ({
    ...state,
    growthData: { ...state.growthData, [token]: value },
  }),
  UPDATE_PATIENT_GROWTH_DATA: (state, { payload: { token, value } }) => ({
    ...state,
    patientGrowthData: { ...state.patientGrowthData, [token]: value },
  }),
  SET_PAST_CONSULTATIONS: (state, { payload: { token, value } }) => withVisits(state, token, value),
  UPDATE_PAST_CONSULTATIONS: (state, { payload: { token, value } }) => {
    const merged = Object.values({ ...state.pastConsultationsInfo[token], ...byID(value) });
    merged.sort((a, b) => timeOf(b) - timeOf(a));
    return withVisits(state, token, merged);
  },
  SET_REFERENCE_DATA: (state, { payload }) => ({ ...state, immunizationsReference: payload }),
  SET_UPCOMING_IMMUNIZATIONS: (state, { payload }) => ({ ...state, upcomingImmunizations: payload }),
  SET_WHITELISTED_TOKENS: (state, { payload }) => ({
    ...state,
    whitelistedTokens: Object.fromEntries(payload.map((token) => [token, true])),
  }),
  SET_LAST_APPOINTMENT_PQE_ID: (state, { payload }) => ({ ...state, lastAppointmentPQEID: payload }),
  SET_IMMUNIZATION_DATA: (state, { payload }) => ({ ...state, immunizationData: payload }),
  SET_PATIENT_IMMUNIZATION_DATA: (state, { payload }) => ({ ...state, patientImmunizationData: payload }),
  SET_IMMUNIZATIONS_LOADED: (state) => ({ ...state, immunizationsLoaded: true }),
  SET_LAST_DATA_REQUEST_DATE: (state, { payload: { token, value } }) => ({
    ...state,
    lastDataRequestDate: {
      ...state.lastDataRequestDate,
      [token]: { ...state.lastDataRequestDate[token], [value.type]: value.daterequested },
    },
  }),
  UPDATE_SCREEN_VIEW_COUNT: (state, { payload }) => {
    const count = (state.screenViewCount[payload.type]?.count ?? 0) + payload.count;
    return { ...state, screenViewCount: { ...state.screenViewCount, [payload.type]: { ...payload, count } } };
  },
  SET_SELECTED_PREVIEW: (state, { payload }) => ({ ...state, selectedPreview: payload }),
});

const byID = (visits: PastConsultation[]) => Object.fromEntries(visits.map((visit) => [visit.pqeid, visit]));

const timeOf = ({ date = '' }: PastConsultation) => toInstant(date).valueOf() || 0;

const withVisits = (state: BabyBookState, token: string, visits: PastConsultation[]): BabyBookState => ({
  ...state,
  pastConsultationsInfo: { ...state.pastConsultationsInfo, [token]: byID(visits) },
  pastConsultationsPQEList: { ...state.pastConsultationsPQEList, [token]: visits.map(({ pqeid }) => pqeid) },
});
