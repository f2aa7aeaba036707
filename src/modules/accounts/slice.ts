import { extractAccountJWT } from '@/core/requests/accessToken';
import { type ActionsOf, createReducer } from '@/core/store/createReducer';
import type { Restore } from '@/core/store/restore';
import type { TokenObject } from '@/core/tokenObject';
import { omit } from '@/core/values';

import type { accountRequestType } from './constants';
import { getValidTokensGrouped } from './tokens';
import type { AccountDetails, AccountState, CodeRequest, MemberCodeRequest, SearchBotDetails } from './types';

/** With `bypassTokenCheck`, the stored patient records stay unchanged. */
export type DetailsUpdate = Partial<Omit<AccountDetails, 'validTokenObjects' | 'validTokenObjectsByToken'>> & {
  bypassTokenCheck?: boolean;
};

const addTimestamp = <Fields extends object>(fields: Fields) => ({ ...fields, lastUpdated: new Date().toISOString() });

/** `codeKey` is the key in `AccountState.codes`: a mobile number, an email address or the token of a patient record. */
const createOneTimeCodeUpdate =
  (codeType: keyof typeof accountRequestType) => (codeKey: string, payload: CodeRequest) =>
    addTimestamp({ type: 'account/UPDATE_CODE', codeType, codeKey, payload } as const);

export const Account = {
  updateRegisterData: createOneTimeCodeUpdate('register'),
  updateLoginData: createOneTimeCodeUpdate('login'),
  updateClaimData: createOneTimeCodeUpdate('claim'),
  updateAccountUpdateRequest: createOneTimeCodeUpdate('updateRequest'),
  updateAccountDetails: (payload: DetailsUpdate) => ({ type: 'account/UPDATE_DETAILS', payload }) as const,
  updateAccessToken: (accessToken: string) => ({ type: 'account/UPDATE_JWT', accessToken }) as const,
  /** Removes the data of all requested codes. @unused */
  cleanOtherDetails: () => ({ type: 'account/CLEAN_DETAILS' }) as const,
  logout: (reason = '') => ({ type: 'account/LOGOUT', status: reason }) as const,
  logFirstInstall: () => ({ type: 'account/LOGFIRST' }) as const,
  /** @unused */
  addTokens: (token: string) => ({ type: 'account/ADD_TOKENS', token }) as const,
  tokenClaimed: (token: string, claimResponse: { accesstoken?: string }) =>
    ({ type: 'account/CLAIMED_TOKEN', token, data: claimResponse }) as const,
  removeToken: (token: string) => ({ type: 'account/REMOVE_TOKENS', token }) as const,
  addTokenForRegister: (token: string) => ({ type: 'account/ADD_TOKEN_FOR_REGISTER', token }) as const,
  /** @unused */
  removeTokenForRegister: () => ({ type: 'account/REMOVE_TOKEN_FOR_REGISTER' }) as const,
  /** @unused */
  updateSearchBotProfile: (payload: SearchBotDetails) =>
    ({ type: 'account/SAVE_SEARCH_BOT_PROFILE', payload }) as const,
  updateGenericAccountTypeData: (target: 'HCMLogin' | 'HCMClaim', codeRequest: MemberCodeRequest) =>
    addTimestamp({ type: 'account/UPDATE_GENERIC_ACCOUNT_TYPE_DATA', target, value: codeRequest } as const),
};

/** The actions that save the data of a requested one-time code, by its type. */
export const actionMap = {
  claim: Account.updateClaimData,
  login: Account.updateLoginData,
  register: Account.updateRegisterData,
};

const initialState: AccountState = {
  codes: { claim: {}, login: {}, register: {}, updateRequest: {} },
  tokenForRegister: '',
  details: { tokens: [], validTokenObjects: [], validTokenObjectsByToken: {}, partnerhmo: {} },
  HCMLogin: {},
  HCMClaim: {},
  tokens: [],
  accessToken: '',
  tokenExpiry: 0,
  logoutStatus: '',
  firstInstall: false,
  accountId: '',
  searchBotDetails: {},
};

export const accountReducer = createReducer<AccountState, ActionsOf<typeof Account> | Restore>(initialState, {
  'store/RESTORE': (state, { saved }) => {
    const savedAccount = saved.Account as Partial<AccountState> | undefined;
    if (!savedAccount) return state;
    const savedDetails = { ...initialState.details, ...savedAccount.details };
    // The lists of valid patient records are always derived from `tokens`, so the saved lists are ignored.
    const details = { ...savedDetails, ...groupPatientRecords(savedDetails.tokens) };
    return { ...state, ...savedAccount, details };
  },
  'account/UPDATE_CODE': (state, { codeType, codeKey, payload, lastUpdated }) => {
    const codesOfType = state.codes[codeType];
    // If the previous code is still valid, the response can have empty fields. They must not replace stored values.
    const filledFields = Object.fromEntries(Object.entries(payload).filter(([, value]) => value));
    // Don't mix the contact details of the previous code with those of the new code.
    const hasNewContact = filledFields.partialnum || filledFields.partialemail;
    const code = {
      ...codesOfType[codeKey],
      ...(hasNewContact && { partialnum: undefined, partialemail: undefined }),
      ...filledFields,
      lastUpdated,
    };
    const codes = { ...state.codes, [codeType]: { ...codesOfType, [codeKey]: code } };
    return { ...state, codes, logoutStatus: '' };
  },
  'account/UPDATE_DETAILS': (state, { payload: { bypassTokenCheck, ...newDetails } }) => {
    const { tokens, validTokenObjects, validTokenObjectsByToken } = state.details;
    const patientRecords = bypassTokenCheck
      ? { tokens, validTokenObjects, validTokenObjectsByToken }
      : groupPatientRecords(newDetails.tokens ?? []);
    // Start from the initial details, because the back end may leave out fields that are empty now.
    const details = {
      ...initialState.details,
      ...newDetails,
      blockbooking: newDetails.blockbooking ?? [],
      ...patientRecords,
    };
    const searchBotDetails = mergeSearchBotDetails(state.searchBotDetails, newDetails);
    return { ...state, details, searchBotDetails, logoutStatus: '' };
  },
  'account/UPDATE_JWT': (state, { accessToken }) => {
    if (!accessToken || accessToken === state.accessToken) return state;
    const { tokenExpiry, accountId } = extractAccountJWT(accessToken);
    return { ...state, accessToken, tokenExpiry, accountId, tokenForRegister: '', logoutStatus: '' };
  },
  'account/CLEAN_DETAILS': (state) => ({ ...state, codes: initialState.codes }),
  'account/LOGOUT': (_, { status }) => ({ ...initialState, logoutStatus: status }),
  'account/LOGFIRST': (state) => ({ ...state, firstInstall: true }),
  'account/ADD_TOKENS': (state, { token }) => {
    const hasRecord = state.details.tokens.some((patientRecord) => patientRecord.token === token);
    if (hasRecord || state.tokens.includes(token)) return state;
    return { ...state, tokens: [...state.tokens, token] };
  },
  'account/CLAIMED_TOKEN': (state, { token, data: { accesstoken } }) => {
    const claimedRecord = { token, verified: true, accesstoken };
    const codes = { ...state.codes, claim: omit(state.codes.claim, token) };
    return { ...replacePatientRecord(state, token, claimedRecord), codes };
  },
  'account/REMOVE_TOKENS': (state, { token }) => replacePatientRecord(state, token),
  'account/ADD_TOKEN_FOR_REGISTER': (state, { token }) => ({ ...state, tokenForRegister: token }),
  'account/REMOVE_TOKEN_FOR_REGISTER': (state) => ({ ...state, tokenForRegister: '' }),
  'account/SAVE_SEARCH_BOT_PROFILE': (state, { payload }) => ({
    ...state,
    searchBotDetails: mergeSearchBotDetails(state.searchBotDetails, payload),
  }),
  'account/UPDATE_GENERIC_ACCOUNT_TYPE_DATA': (state, { target, value, lastUpdated }) => {
    // Don't mix the data of two health cards.
    const isOtherMember = value.memberid && value.memberid !== state[target].memberid;
    const previousValue = isOtherMember ? {} : state[target];
    return { ...state, [target]: { ...previousValue, ...value, lastUpdated } };
  },
});

const groupPatientRecords = (patientRecords: TokenObject[]) => ({
  tokens: patientRecords,
  ...getValidTokensGrouped(patientRecords),
});

/** Without `newRecord`, only removes the record. */
function replacePatientRecord(state: AccountState, token: string, newRecord?: TokenObject): AccountState {
  const otherRecords = state.details.tokens.filter((patientRecord) => patientRecord.token !== token);
  // The newest records are at the end of the list.
  const patientRecords = newRecord ? [...otherRecords, newRecord] : otherRecords;
  const details = { ...state.details, ...groupPatientRecords(patientRecords) };
  // `state.tokens` contains the tokens that were added on this phone, until the account has their patient records.
  const pendingTokens = state.tokens.filter((pendingToken) => pendingToken !== token);
  return { ...state, details, tokens: pendingTokens };
}

const mergeSearchBotDetails = (previousDetails: SearchBotDetails, newDetails: SearchBotDetails): SearchBotDetails => ({
  firstname: newDetails.firstname,
  lastname: newDetails.lastname,
  gender: typeof newDetails.gender === 'number' ? newDetails.gender : previousDetails.gender,
  birthdate: newDetails.birthdate || previousDetails.birthdate,
});
