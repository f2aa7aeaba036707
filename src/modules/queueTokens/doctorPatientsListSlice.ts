/*
 * Defines the actions and the reducer for the patient records of an account, which are stored by
 * token next to separate maps for their patients, doctors, consents and bills. The action creators
 * add the current time where it is needed, so the handlers here don't read the clock. Changes that
 * affect several maps at once, such as storing details or removing a record, are passed on to the
 * functions from `storedRecords`. The reducer also handles two actions of other slices: an account
 * update can drop records, and a directory update can refresh a stored doctor.
 */
import { type ActionsOf, createReducer } from '@/core/store/createReducer';
import { omit } from '@/core/values';
import type { Account } from '@/modules/accounts/slice';
import type { Booking } from '@/modules/directory/slice';
import type { Bill } from '@/modules/transactions/schemas';

import { makePatientNamesDistinct, removeRecord, storeDetails, storeDetailsBatch } from './records/storedRecords';
import type { Bills, DoctorPatientsListState, PatientRecordDetails, UnverifiedToken } from './types';

/**
 * An ISO string in UTC can be serialized with the state.
 */
const getCurrentTime = () => new Date().toISOString();

/**
 * `as const` keeps each `type` a literal, which lets TypeScript match an action to its payload.
 * The same string is the key of the handler in the reducer, so change both together.
 */
export const DoctorPatientsList = {
  update: (token: string, data: Partial<PatientRecordDetails>) =>
    ({ type: 'profiles/update__tokenData', token, data, lastUpdated: getCurrentTime() }) as const,
  /** The keys of `payload` are the tokens of the patient records. */
  multipleToken__update: (payload: Record<string, PatientRecordDetails>) =>
    ({ type: 'profiles/update__tokenData_multiple', payload, lastUpdated: getCurrentTime() }) as const,
  /** Has no effect: each screen gets its patient record from the route params. @unused */
  changeToken: (payload: string, override?: boolean) =>
    ({ type: 'profiles/update_selectedToken', payload, override }) as const,
  /** @unused */
  addPendingToken: (token: string) => ({ type: 'profiles/add_pendingtoken', payload: token }) as const,
  /** @unused */
  consumePendingToken: (token: string) => ({ type: 'profiles/consume_pendingtoken', payload: token }) as const,
  removeToken: (token: string) => ({ type: 'profiles/REMOVE__TOKEN', token }) as const,
  acceptConsent: (token: string) =>
    ({ type: 'profiles/ACCEPT_CONSENT', token, lastUpdated: getCurrentTime() }) as const,
  /** @unused */
  setConsentData: (data: Record<string, string>) => ({ type: 'profiles/SET_CONSENT_DATA', data }) as const,
  // The mark ends when details for the same token are stored, because the record is then in use
  // again.
  addMergedToken: (token: string) =>
    ({ type: 'profiles/ADD_MERGED_TOKEN', token, lastUpdated: getCurrentTime() }) as const,
  /** @unused */
  removeMergedToken: (token: string) => ({ type: 'profiles/REMOVE_MERGED_TOKEN', token }) as const,
  updateBills: (token: string, data: Bill[]) =>
    ({ type: 'profiles/UPDATE_BILLS', token, data, lastUpdated: getCurrentTime() }) as const,
  // Adds no time, unlike `updateBills`: each value of `payload` is stored as the complete entry of
  // its token. Tokens that aren't in `payload` keep their bills.
  updateBillsMultiple: (payload: Record<string, Bills>) =>
    ({ type: 'profiles/UPDATE_BILLS_MULTIPLE', payload }) as const,
  // These bills go to `allBills`, which isn't divided by token and is replaced as a whole.
  updateBillsAll: (payload: Bill[]) =>
    ({ type: 'profiles/UPDATE_BILLS_ALL', payload, lastUpdated: getCurrentTime() }) as const,
  addSavedDoctor: (payload: { usertag: string; dateAdded: number }) =>
    ({ type: 'profiles/ADD_SAVED_DOCTOR', payload }) as const,
  removeSavedDoctor: (usertag: string) => ({ type: 'profiles/REMOVE_SAVED_DOCTOR', payload: usertag }) as const,
  // Replaces the whole map, so profiles that aren't in `payload` disappear, and earlier
  // verification marks are lost.
  setUnverifiedTokens: (payload: UnverifiedToken[]) => ({ type: 'profiles/SET_UNVERIFIED_TOKENS', payload }) as const,
  setTokenAsVerified: (payload: { token: string; lastName: string }) =>
    ({ type: 'profiles/SET_UNVERIFIED_TOKEN_AS_VERIFIED', payload }) as const,
  removeUnverifiedToken: (token: string) => ({ type: 'profiles/REMOVE_UNVERIFIED_TOKEN', payload: token }) as const,
};

/**
 * Only the types of the other slices are imported, so handling their actions here doesn't load
 * their modules at run time.
 */
type ActionOfOtherSlice = ReturnType<typeof Account.updateAccountDetails> | ReturnType<typeof Booking.updateDoctorData>;

/**
 * `allBills` has no `data` and no `lastUpdated` at first, which differs from a loaded but empty
 * list of bills.
 */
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

/** Stores the account's patient records, with the patient, the doctor and the bills of each record. */
export const doctorPatientsListReducer = createReducer<
  DoctorPatientsListState,
  ActionsOf<typeof DoctorPatientsList> | ActionOfOtherSlice
>(initialState, {
  'profiles/update__tokenData': (state, { token, data, lastUpdated }) =>
    storeDetails(state, { token, details: data, time: lastUpdated }),
  'profiles/update__tokenData_multiple': (state, { payload, lastUpdated }) =>
    storeDetailsBatch(state, payload, lastUpdated),
  'profiles/add_pendingtoken': (state, { payload: token }) => {
    const isPending = state.pendingTokens.includes(token);
    return isPending ? state : { ...state, pendingTokens: [...state.pendingTokens, token] };
  },
  'profiles/consume_pendingtoken': (state, { payload: consumedToken }) => {
    const isPending = state.pendingTokens.includes(consumedToken);
    // `filter` would create a new array even if it removed nothing, so an unknown token must
    // return early.
    if (!isPending) return state;
    return { ...state, pendingTokens: state.pendingTokens.filter((token) => token !== consumedToken) };
  },
  'profiles/REMOVE__TOKEN': (state, { token }) => removeRecord(state, token),
  'account/UPDATE_DETAILS': (state, { payload: { tokens = [] } }) => {
    // A response without any patient records can be incomplete, so keep the stored records.
    if (!tokens.length) return state;
    const accountTokens = new Set(tokens.map(({ token }) => token));
    const storedRecords = Object.entries(state.data);
    // Only `data` shrinks here; the entries in `patients` and `doctors` stay. If "a", "b" and "c"
    // are stored and the account has "b" and "new", then "b" remains, and "new" has to wait for
    // its details.
    const remainingRecords = storedRecords.filter(([token]) => accountTokens.has(token));
    // Filtering can only remove records, so an equal length means that the records are the same.
    const isUnchanged = remainingRecords.length === storedRecords.length;
    return isUnchanged ? state : { ...state, data: Object.fromEntries(remainingRecords) };
  },
  'booking/UPDATE_DOCTORDATA': (state, { data: { id = '', ...details } }) => {
    const storedDoctor = state.doctors[id];
    // The directory also sends doctors at whom the account has no record, and those must not be
    // added. For a stored doctor, the new details overwrite only the fields they contain, so
    // `patients` stays.
    if (!storedDoctor) return state;
    return { ...state, doctors: { ...state.doctors, [id]: { ...storedDoctor, ...details } } };
  },
  'profiles/ACCEPT_CONSENT': (state, { token, lastUpdated }) => {
    // The time of the first consent is kept, so a second one changes nothing.
    const hasConsented = Boolean(state.consents[token]);
    if (!token || hasConsented) return state;
    return { ...state, consents: { ...state.consents, [token]: lastUpdated } };
  },
  'profiles/SET_CONSENT_DATA': (state, { data }) => ({ ...state, consents: data }),
  'profiles/ADD_MERGED_TOKEN': (state, { token, lastUpdated }) => {
    // If nothing has changed, keep the state object, because a new one would render all lists again.
    if (token in state.merged) return state;
    // Merged records don't count as namesakes, so the names must be computed from the state that
    // already has the new mark. If "p1 (1989)" and "p1 (1990)" exist and the second is merged, the
    // first becomes "p1" again.
    return makePatientNamesDistinct({ ...state, merged: { ...state.merged, [token]: lastUpdated } });
  },
  'profiles/REMOVE_MERGED_TOKEN': (state, { token }) => removeKey(state, 'merged', token),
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
  'profiles/REMOVE_SAVED_DOCTOR': (state, { payload: usertag }) => removeKey(state, 'savedDoctors', usertag),
  'profiles/SET_UNVERIFIED_TOKENS': (state, { payload }) => {
    // A new profile contains only `tokenDetails`. `verified` and `lastName` are added once the
    // profile is verified.
    const profiles = payload.map((tokenDetails) => [tokenDetails.token, { tokenDetails }]);
    return { ...state, unverifiedTokens: Object.fromEntries(profiles) };
  },
  'profiles/SET_UNVERIFIED_TOKEN_AS_VERIFIED': (state, { payload: { token, lastName } }) => {
    const profile = state.unverifiedTokens[token];
    // Without this check, an unknown token would create a profile that has no `tokenDetails`.
    if (!profile) return state;
    const verifiedProfile = { ...profile, lastName, verified: true };
    return { ...state, unverifiedTokens: { ...state.unverifiedTokens, [token]: verifiedProfile } };
  },
  'profiles/REMOVE_UNVERIFIED_TOKEN': (state, { payload: token }) => removeKey(state, 'unverifiedTokens', token),
});

/**
 * Removes an entry from one of the maps, and returns the same state object if there is no such
 * entry.
 */
function removeKey(
  state: DoctorPatientsListState,
  field: 'merged' | 'savedDoctors' | 'unverifiedTokens',
  key: string,
): DoctorPatientsListState {
  // `in` checks for the key and not for the value, so a bookmark with the date 0 can be removed
  // too.
  if (!(key in state[field])) return state;
  return { ...state, [field]: omit<unknown>(state[field], key) };
}
