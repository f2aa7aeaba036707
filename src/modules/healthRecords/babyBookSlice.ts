import { reducerOf } from '@/core/store/reducerOf';

export type BabyBookState = {
  immunizationsReference: unknown[];
  selectedBabyID: string | null;
  lastVisit: Record<string, unknown>;
  growthData: Record<string, unknown>;
  patientGrowthData: Record<string, unknown>;
  pastConsultationsInfo: Record<string, unknown>;
  pastConsultationsPQEList: Record<string, unknown>;
  upcomingImmunizations: unknown[];
  whitelistedTokens: Record<string, true>;
  lastAppointmentPQEID: string | null;
  immunizationData: unknown[];
  patientImmunizationData: unknown[];
  lastDataRequestDate: Record<string, unknown>;
  screenViewCount: Record<string, unknown>;
  selectedPreview: string | null;
};

const initialState: BabyBookState = {
  immunizationsReference: [],
  selectedBabyID: null,
  lastVisit: {},
  growthData: {},
  patientGrowthData: {},
  pastConsultationsInfo: {},
  pastConsultationsPQEList: {},
  upcomingImmunizations: [],
  whitelistedTokens: {},
  lastAppointmentPQEID: null,
  immunizationData: [],
  patientImmunizationData: [],
  lastDataRequestDate: {},
  screenViewCount: {},
  selectedPreview: null,
};

export const babyBookReducer = reducerOf<BabyBookState, never>(initialState, {});
