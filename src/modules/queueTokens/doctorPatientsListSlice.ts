import { type ActionsOf, createReducer } from '@/core/store/createReducer';
import { omit } from '@/core/values';
import type { Account } from '@/modules/accounts/slice';
import type { Booking } from '@/modules/directory/slice';
import type { Bill } from '@/modules/transactions/schemas';

import { withBatch, withDetails, withNames, withoutRecord } from './records/storedRecords';
import type { Bills, DoctorPatientsListState, TokenDetails, UnverifiedToken } from './types';

const now = () => new Date().toISOString();

export const DoctorPatientsList = {
  update: (token: string, data: Partial<TokenDetails>) =>
    ({ type: 'profiles/update__tokenData', token, data, lastUpdated: now() }) as const,
  /** Takes the details by token. */
  multipleToken__update: (payload: Record<string, TokenDetails>) =>
    ({ type: 'profiles/update__tokenData_multiple', payload, lastUpdated: now() }) as const,
  /** Changes nothing: each screen knows its record by the way that led there. @unused */
  changeToken: (payload: string, override?: boolean) =>
    ({ type: 'profiles/update_selectedToken', payload, override }) as const,
  /** @unused */
  addPendingToken: (token: string) => ({ type: 'profiles/add_pendingtoken', payload: token }) as const,
  /** @unused */
  consumePendingToken: (token: string) => ({ type: 'profiles/consume_pendingtoken', payload: token }) as const,
  removeToken: (token: string) => ({ type: 'profiles/REMOVE__TOKEN', token }) as const,
  acceptConsent: (token: string) => ({ type: 'profiles/ACCEPT_CONSENT', token, lastUpdated: now() }) as const,
  /** @unused */
  setConsentData: (data: Record<string, string>) => ({ type: 'profiles/SET_CONSENT_DATA', data }) as const,
  addMergedToken: (token: string) => ({ type: 'profiles/ADD_MERGED_TOKEN', token, lastUpdated: now() }) as const,
  /** @unused */
  removeMergedToken: (token: string) => ({ type: 'profiles/REMOVE_MERGED_TOKEN', token }) as const,
  updateBills: (token: string, data: Bill[]) =>
    ({ type: 'profiles/UPDATE_BILLS', token, data, lastUpdated: now() }) as const,
  updateBillsMultiple: (payload: Record<string, Bills>) =>
    ({ type: 'profiles/UPDATE_BILLS_MULTIPLE', payload }) as const,
  updateBillsAll: (payload: Bill[]) => ({ type: 'profiles/UPDATE_BILLS_ALL', payload, lastUpdated: now() }) as const,
  addSavedDoctor: (payload: { usertag: string; dateAdded: number }) =>
    ({ type: 'profiles/ADD_SAVED_DOCTOR', payload }) as const,
  removeSavedDoctor: (usertag: string) => ({ type: 'profiles/REMOVE_SAVED_DOCTOR', payload: usertag }) as const,
  setUnverifiedTokens: (payload: UnverifiedToken[]) => ({ type: 'profiles/SET_UNVERIFIED_TOKENS', payload }) as const,
  setTokenAsVerified: (payload: { token: string; lastName: string }) =>
    ({ type: 'profiles/SET_UNVERIFIED_TOKEN_AS_VERIFIED', payload }) as const,
  removeUnverifiedToken: (token: string) => ({ type: 'profiles/REMOVE_UNVERIFIED_TOKEN', payload: token }) as const,
};

type FromOthers = ReturnType<typeof Account.updateAccountDetails> | ReturnType<typeof Booking.updateDoctorData>;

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

/** What the app knows of each of the account's patient records. */
export const doctorPatientsListReducer = createReducer<
  DoctorPatientsListState,
  ActionsOf<typeof DoctorPatientsList> | FromOthers
>(initialState, {
  'profiles/update__tokenData': (state, { token, data, lastUpdated }) => withDetails(state, token, data, lastUpdated),
  'profiles/update__tokenData_multiple': (state, { payload, lastUpdated }) => withBatch(state, payload, lastUpdated),
  'profiles/add_pendingtoken': (state, { payload }) =>
    state.pendingTokens.includes(payload) ? state : { ...state, pendingTokens: [...state.pendingTokens, payload] },
  'profiles/consume_pendingtoken': (state, { payload }) =>
    state.pendingTokens.includes(payload)
      ? { ...state, pendingTokens: state.pendingTokens.filter((token) => token !== payload) }
      : state,
  'profiles/REMOVE__TOKEN': (state, { token }) => withoutRecord(state, token),
  // Records that the account no longer holds go; a reply without any says nothing of them.
  'account/UPDATE_DETAILS': (state, { payload: { tokens = [] } }) => {
    const held = new Set(tokens.map(({ token }) => token));
    const known = Object.entries(state.data);
    const kept = known.filter(([token]) => held.has(token));
    return held.size && kept.length < known.length ? { ...state, data: Object.fromEntries(kept) } : state;
  },
  'booking/UPDATE_DOCTORDATA': (state, { data: { id = '', ...data } }) => {
    const known = state.doctors[id];
    return known ? { ...state, doctors: { ...state.doctors, [id]: { ...known, ...data } } } : state;
  },
  'profiles/ACCEPT_CONSENT': (state, { token, lastUpdated }) =>
    !token || state.consents[token] ? state : { ...state, consents: { ...state.consents, [token]: lastUpdated } },
  'profiles/SET_CONSENT_DATA': (state, { data }) => ({ ...state, consents: data }),
  // Each return to the app finds it merged again, which is no change.
  'profiles/ADD_MERGED_TOKEN': (state, { token, lastUpdated }) =>
    token in state.merged ? state : withNames({ ...state, merged: { ...state.merged, [token]: lastUpdated } }),
  'profiles/REMOVE_MERGED_TOKEN': (state, { token }) => lessKey(state, 'merged', token),
  'profiles/UPDATE_BILLS': (state, { token, data, lastUpdated }) => ({
    ...state,
    bills: { ...state.bills, [token]: { data, lastUpdated } },
  }),
  'profiles/UPDATE_BILLS_MULTIPLE': (state, { payload }) => ({ ...state, bills: { ...state.bills, ...payload } }),
  'profiles/UPDATE_BILLS_ALL': (state, { payload: data, lastUpdated }) => ({
    ...state,
    allBills: { data, lastUpdated },
  }),
  'profiles/ADD_SAVED_DOCTOR': (state, { payload: { usertag, dateAdded } }) => ({
    ...state,
    savedDoctors: { ...state.savedDoctors, [usertag]: dateAdded },
  }),
  'profiles/REMOVE_SAVED_DOCTOR': (state, { payload }) => lessKey(state, 'savedDoctors', payload),
  'profiles/SET_UNVERIFIED_TOKENS': (state, { payload }) => ({
    ...state,
    unverifiedTokens: Object.fromEntries(payload.map((tokenDetails) => [tokenDetails.token, { tokenDetails }])),
  }),
  'profiles/SET_UNVERIFIED_TOKEN_AS_VERIFIED': (state, { payload: { token, lastName } }) => {
    const profile = state.unverifiedTokens[token];
    if (!profile) return state;
    return {
      ...state,
      unverifiedTokens: { ...state.unverifiedTokens, [token]: { ...profile, lastName, verified: true } },
    };
  },
  'profiles/REMOVE_UNVERIFIED_TOKEN': (state, { payload }) => lessKey(state, 'unverifiedTokens', payload),
});

const lessKey = (
  state: DoctorPatientsListState,
  field: 'merged' | 'savedDoctors' | 'unverifiedTokens',
  key: string,
): DoctorPatientsListState => (key in state[field] ? { ...state, [field]: omit<unknown>(state[field], key) } : state);
