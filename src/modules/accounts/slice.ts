import { extractAccountJWT } from '@/core/requests/accessToken';
import { type ActionsOf, createReducer } from '@/core/store/createReducer';
import type { Restore } from '@/core/store/restore';
import type { TokenObject } from '@/core/tokenObject';
import { omit } from '@/core/values';

import type { accountRequestType } from './constants';
import { getValidTokensGrouped } from './tokens';
import type { AccountDetails, AccountState, CodeRequest, MemberCodeRequest, SearchBotDetails } from './types';

/** A reply with the account's details, and whether the records held already stay as they are. */
export type DetailsUpdate = Partial<Omit<AccountDetails, 'validTokenObjects' | 'validTokenObjectsByToken'>> & {
  bypassTokenCheck?: boolean;
};

const stamped = <Fields extends object>(fields: Fields) => ({ ...fields, lastUpdated: new Date().toISOString() });

/** `about` is the number, address or patient record whose owner gets the code. */
const codeUpdate = (kind: keyof typeof accountRequestType) => (about: string, payload: CodeRequest) =>
  stamped({ type: 'account/UPDATE_CODE', kind, about, payload } as const);

export const Account = {
  updateRegisterData: codeUpdate('register'),
  updateLoginData: codeUpdate('login'),
  updateClaimData: codeUpdate('claim'),
  updateAccountUpdateRequest: codeUpdate('updateRequest'),
  updateAccountDetails: (payload: DetailsUpdate) => ({ type: 'account/UPDATE_DETAILS', payload }) as const,
  updateAccessToken: (accessToken: string) => ({ type: 'account/UPDATE_JWT', accessToken }) as const,
  /** Forgets the codes that were asked for. @unused */
  cleanOtherDetails: () => ({ type: 'account/CLEAN_DETAILS' }) as const,
  logout: (status = '') => ({ type: 'account/LOGOUT', status }) as const,
  logFirstInstall: () => ({ type: 'account/LOGFIRST' }) as const,
  /** @unused */
  addTokens: (token: string) => ({ type: 'account/ADD_TOKENS', token }) as const,
  tokenClaimed: (token: string, data: { accesstoken?: string }) =>
    ({ type: 'account/CLAIMED_TOKEN', token, data }) as const,
  removeToken: (token: string) => ({ type: 'account/REMOVE_TOKENS', token }) as const,
  addTokenForRegister: (token: string) => ({ type: 'account/ADD_TOKEN_FOR_REGISTER', token }) as const,
  /** @unused */
  removeTokenForRegister: () => ({ type: 'account/REMOVE_TOKEN_FOR_REGISTER' }) as const,
  /** @unused */
  updateSearchBotProfile: (payload: SearchBotDetails) =>
    ({ type: 'account/SAVE_SEARCH_BOT_PROFILE', payload }) as const,
  updateGenericAccountTypeData: (target: 'HCMLogin' | 'HCMClaim', value: MemberCodeRequest) =>
    stamped({ type: 'account/UPDATE_GENERIC_ACCOUNT_TYPE_DATA', target, value } as const),
};

/** Notes what a reply tells of a code, by what the code is for. */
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
  // Which records are valid is worked out anew at each start, never taken from what was saved.
  'store/RESTORE': (state, { saved }) => {
    const account = saved.Account as Partial<AccountState> | undefined;
    if (!account) return state;
    const details = { ...initialState.details, ...account.details };
    return { ...state, ...account, details: { ...details, ...withValidTokens(details.tokens) } };
  },
  'account/UPDATE_CODE': (state, { kind, about, payload, lastUpdated }) => {
    const codes = state.codes[kind];
    // Who asks again within a minute gets no other code, and the reply may name the first one no more.
    const told = Object.fromEntries(Object.entries(payload).filter(([, value]) => value));
    // A clinic may have changed where it goes: to a number, an address or both.
    const isSentTo = told.partialnum || told.partialemail;
    const code = {
      ...codes[about],
      ...(isSentTo && { partialnum: undefined, partialemail: undefined }),
      ...told,
      lastUpdated,
    };
    return { ...state, codes: { ...state.codes, [kind]: { ...codes, [about]: code } }, logoutStatus: '' };
  },
  'account/UPDATE_DETAILS': (state, { payload: { bypassTokenCheck, ...reply } }) => {
    const { tokens, validTokenObjects, validTokenObjectsByToken } = state.details;
    const records = bypassTokenCheck
      ? { tokens, validTokenObjects, validTokenObjectsByToken }
      : withValidTokens(reply.tokens ?? []);
    return {
      ...state,
      // The back end may leave out what is empty by now.
      details: { ...initialState.details, ...reply, blockbooking: reply.blockbooking ?? [], ...records },
      searchBotDetails: knownForSearchBot(state.searchBotDetails, reply),
      logoutStatus: '',
    };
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
    const isKnown = state.tokens.includes(token) || state.details.tokens.some((record) => record.token === token);
    return isKnown ? state : { ...state, tokens: [...state.tokens, token] };
  },
  'account/CLAIMED_TOKEN': (state, { token, data: { accesstoken } }) => ({
    ...withoutRecord(state, token, [{ token, verified: true, accesstoken }]),
    codes: { ...state.codes, claim: omit(state.codes.claim, token) },
  }),
  'account/REMOVE_TOKENS': (state, { token }) => withoutRecord(state, token),
  'account/ADD_TOKEN_FOR_REGISTER': (state, { token }) => ({ ...state, tokenForRegister: token }),
  'account/REMOVE_TOKEN_FOR_REGISTER': (state) => ({ ...state, tokenForRegister: '' }),
  'account/SAVE_SEARCH_BOT_PROFILE': (state, { payload }) => ({
    ...state,
    searchBotDetails: knownForSearchBot(state.searchBotDetails, payload),
  }),
  'account/UPDATE_GENERIC_ACCOUNT_TYPE_DATA': (state, { target, value, lastUpdated }) => {
    const isForAnother = value.memberid && value.memberid !== state[target].memberid;
    return { ...state, [target]: { ...(isForAnother ? {} : state[target]), ...value, lastUpdated } };
  },
});

const withValidTokens = (tokens: TokenObject[]) => ({ tokens, ...getValidTokensGrouped(tokens) });

/** Takes a record out, and puts others at the end. */
function withoutRecord(state: AccountState, token: string, added: TokenObject[] = []): AccountState {
  const others = state.details.tokens.filter((record) => record.token !== token);
  return {
    ...state,
    tokens: state.tokens.filter((noted) => noted !== token),
    details: { ...state.details, ...withValidTokens([...others, ...added]) },
  };
}

/** What the health assistant's intake starts from; a reply without gender or birth date keeps the former ones. */
const knownForSearchBot = (former: SearchBotDetails, reply: SearchBotDetails): SearchBotDetails => ({
  firstname: reply.firstname,
  lastname: reply.lastname,
  gender: typeof reply.gender === 'number' ? reply.gender : former.gender,
  birthdate: reply.birthdate || former.birthdate,
});
