import { toInstant, toISOString } from '@/core/dates/instants';
import { type ActionsOf, createReducer } from '@/core/store/createReducer';

import { BABYBOOK_SCREEN_VIEW_COUNT_TYPES, type PreviewChoice } from './constants';
import type {
  BookedDose,
  DataRequest,
  DoctorDose,
  DoctorMeasurement,
  LastVisit,
  ParentEnteredDose,
  ParentEnteredMeasurement,
  PastConsultation,
  ReferenceDose,
} from './schemas';

/** The token of a baby's patient record. */
type RecordToken = string;
type AppointmentID = string;

type ViewCount = { type: string; count: number; lastUpdated: string };

type BabyPayload<Value> = { token: string; value: Value };

export type BabyBookState = {
  immunizationsReference: ReferenceDose[];
  /** The baby's key in the `patients` of the `DoctorPatientsList` slice. */
  selectedBabyID: string | null;
  lastVisit: Record<RecordToken, LastVisit | undefined>;
  growthData: Record<RecordToken, DoctorMeasurement[]>;
  patientGrowthData: Record<RecordToken, ParentEnteredMeasurement[]>;
  pastConsultationsInfo: Record<RecordToken, Record<AppointmentID, PastConsultation>>;
  /** Each list starts with the latest appointment. */
  pastConsultationsPQEList: Record<RecordToken, AppointmentID[]>;
  whitelistedTokens: Record<RecordToken, true>;
  lastAppointmentPQEID: AppointmentID | null;
  // The next three lists only contain the doses of the selected baby.
  upcomingImmunizations: BookedDose[];
  immunizationData: DoctorDose[];
  patientImmunizationData: ParentEnteredDose[];
  /** If false, these three lists are empty or incomplete. */
  immunizationsLoaded: boolean;
  lastDataRequestDate: Record<RecordToken, Partial<Record<DataRequest['type'], string>>>;
  /** The keys are the values of `BABYBOOK_SCREEN_VIEW_COUNT_TYPES`. */
  screenViewCount: Record<string, ViewCount>;
  selectedPreview: PreviewChoice | null;
};

const clearedBabyData = {
  lastVisit: {},
  growthData: {},
  pastConsultationsPQEList: {},
  upcomingImmunizations: [],
  immunizationData: [],
  patientImmunizationData: [],
  immunizationsLoaded: false,
};

const initialState: BabyBookState = {
  ...clearedBabyData,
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
  updateLastVisit: (payload: BabyPayload<LastVisit | undefined>) => ({ type: 'UPDATE_LAST_VISIT', payload }) as const,
  /** Also empties the fields in `clearedBabyData`. To keep them if the baby is already selected, use `selectBaby`. */
  setSelectedBabyID: (payload: string | null) => ({ type: 'SET_SELECTED_BABY_ID', payload }) as const,
  updateGrowthData: (payload: BabyPayload<DoctorMeasurement[]>) => ({ type: 'UPDATE_GROWTH_DATA', payload }) as const,
  updatePatientGrowthData: (payload: BabyPayload<ParentEnteredMeasurement[]>) =>
    ({ type: 'UPDATE_PATIENT_GROWTH_DATA', payload }) as const,
  setPastConsultations: (payload: BabyPayload<PastConsultation[]>) =>
    ({ type: 'SET_PAST_CONSULTATIONS', payload }) as const,
  /** Adds consultations, and replaces stored ones with the same id. */
  updatePastConsultations: (payload: BabyPayload<PastConsultation[]>) =>
    ({ type: 'UPDATE_PAST_CONSULTATIONS', payload }) as const,
  setImmunizationsReferenceData: (payload: ReferenceDose[]) => ({ type: 'SET_REFERENCE_DATA', payload }) as const,
  setUpcomingImmunizations: (payload: BookedDose[]) => ({ type: 'SET_UPCOMING_IMMUNIZATIONS', payload }) as const,
  setWhitelistedTokens: (payload: string[]) => ({ type: 'SET_WHITELISTED_TOKENS', payload }) as const,
  setLastAppointmentPQEID: (payload: string) => ({ type: 'SET_LAST_APPOINTMENT_PQE_ID', payload }) as const,
  setImmunizationData: (payload: DoctorDose[]) => ({ type: 'SET_IMMUNIZATION_DATA', payload }) as const,
  setPatientImmunizationData: (payload: ParentEnteredDose[]) =>
    ({ type: 'SET_PATIENT_IMMUNIZATION_DATA', payload }) as const,
  setImmunizationsLoaded: () => ({ type: 'SET_IMMUNIZATIONS_LOADED' }) as const,
  setLastDataRequestDate: (payload: BabyPayload<DataRequest>) =>
    ({ type: 'SET_LAST_DATA_REQUEST_DATE', payload }) as const,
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
  SET_SELECTED_BABY_ID: (state, { payload }) => ({ ...state, ...clearedBabyData, selectedBabyID: payload }),
  UPDATE_GROWTH_DATA: (state, { payload: { token, value } }) => ({
    ...state,
    growthData: { ...state.growthData, [token]: value },
  }),
  UPDATE_PATIENT_GROWTH_DATA: (state, { payload: { token, value } }) => ({
    ...state,
    patientGrowthData: { ...state.patientGrowthData, [token]: value },
  }),
  SET_PAST_CONSULTATIONS: (state, { payload: { token, value: consultations } }) =>
    replacePastConsultations(state, token, consultations),
  UPDATE_PAST_CONSULTATIONS: (state, { payload: { token, value: newConsultations } }) => {
    const storedById = state.pastConsultationsInfo[token];
    const mergedConsultations = Object.values({ ...storedById, ...indexById(newConsultations) });
    mergedConsultations.sort((a, b) => getTimestamp(b) - getTimestamp(a));
    return replacePastConsultations(state, token, mergedConsultations);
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
  SET_LAST_DATA_REQUEST_DATE: (state, { payload: { token, value: dataRequest } }) => ({
    ...state,
    lastDataRequestDate: {
      ...state.lastDataRequestDate,
      [token]: { ...state.lastDataRequestDate[token], [dataRequest.type]: dataRequest.daterequested },
    },
  }),
  UPDATE_SCREEN_VIEW_COUNT: (state, { payload }) => {
    const previousCount = state.screenViewCount[payload.type]?.count ?? 0;
    const viewCount = { ...payload, count: previousCount + payload.count };
    return { ...state, screenViewCount: { ...state.screenViewCount, [payload.type]: viewCount } };
  },
  SET_SELECTED_PREVIEW: (state, { payload }) => ({ ...state, selectedPreview: payload }),
});

const getAppointmentId = ({ pqeid: appointmentId }: PastConsultation) => appointmentId;

const indexById = (consultations: PastConsultation[]) =>
  Object.fromEntries(consultations.map((consultation) => [getAppointmentId(consultation), consultation]));

const getTimestamp = ({ date = '' }: PastConsultation) => toInstant(date).valueOf() || 0;

const replacePastConsultations = (
  state: BabyBookState,
  recordToken: RecordToken,
  consultations: PastConsultation[],
): BabyBookState => ({
  ...state,
  pastConsultationsInfo: { ...state.pastConsultationsInfo, [recordToken]: indexById(consultations) },
  pastConsultationsPQEList: { ...state.pastConsultationsPQEList, [recordToken]: consultations.map(getAppointmentId) },
});
