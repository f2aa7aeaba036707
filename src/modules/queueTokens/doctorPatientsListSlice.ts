import { reducerOf } from '@/core/store/reducerOf';

export type DoctorPatientsListState = {
  data: Record<string, unknown>;
  patients: Record<string, unknown>;
  doctors: Record<string, unknown>;
  consents: Record<string, string>;
  merged: Record<string, string>;
  bills: Record<string, unknown>;
  allBills: Record<string, unknown>;
  blocking: Record<string, unknown>;
  pendingTokens: string[];
  savedDoctors: Record<string, unknown>;
  unverifiedTokens: Record<string, unknown>;
};

const initialState: DoctorPatientsListState = {
  data: {},
  patients: {},
  doctors: {},
  consents: {},
  merged: {},
  bills: {},
  allBills: {},
  blocking: {},
  pendingTokens: [],
  savedDoctors: {},
  unverifiedTokens: {},
};

export const DoctorPatientsList = {};

export const doctorPatientsListReducer = reducerOf<DoctorPatientsListState, never>(initialState, {});
