import { CALL_CONSTANTS, type CallRecord } from '@/core/navigation/callRecord';
import { type ActionsOf, createReducer } from '@/core/store/createReducer';
import type { Restore } from '@/core/store/restore';
import { channelIDCreator } from '@/modules/messaging/channels';

import type { SessionRecord } from './schemas';

export type CallState = {
  calls: CallRecord[];
  /** The account's online consultations that are under way. */
  activeSessionsList: CallRecord[];
  /** By token. */
  sessionsList: Record<string, SessionRecord[]>;
  /** By token, and under "all" for those that are under way. */
  sessionsListLastUpdated: Record<string, string>;
  /** By the id of the session's chat. */
  sessionData: Record<string, SessionRecord>;
  /** By token: the consultations on a health card, the newest first. */
  hmoConsults: Record<string, object[]>;
  hmoConsultsLastUpdated: Record<string, string>;
};

const initialState: CallState = {
  calls: [],
  activeSessionsList: [],
  sessionsList: {},
  sessionsListLastUpdated: {},
  sessionData: {},
  hmoConsults: {},
  hmoConsultsLastUpdated: {},
};

export const Call = {
  incomingCall: (payload: CallRecord) => ({ type: 'call/incoming_call', payload }) as const,
  resetCall: (selectedToken: string, channelid?: string) =>
    ({ type: 'call/reset_call', selectedToken, channelid }) as const,
  updateActiveSessionsList: (payload: CallRecord[]) =>
    ({ type: 'call/UPDATE_ACTIVE_SESSIONS_LIST', payload, lastUpdated: new Date().toISOString() }) as const,
  updateSessionList: (token: string, payload: SessionRecord[]) =>
    ({ type: 'call/UPDATE_SESSIONS_LIST', token, payload, lastUpdated: new Date().toISOString() }) as const,
  updateSessionListMultiple: (payload: CallState['sessionsList'], lastUpdatedPayload: Record<string, string>) =>
    ({ type: 'call/UPDATE_SESSIONS_LIST_MULTIPLE', payload, lastUpdatedPayload }) as const,
  /** @unused */
  updateHmoConsults: (token: string, payload: object[]) =>
    ({ type: 'call/UPDATE_HMO_CONSULTS', token, payload, lastUpdated: new Date().toISOString() }) as const,
  /** @unused */
  updateHmoConsultsMultiple: (payload: CallState['hmoConsults'], lastUpdatedPayload: Record<string, string>) =>
    ({ type: 'call/UPDATE_HMO_CONSULTS_MULTIPLE', payload, lastUpdatedPayload }) as const,
  updateSessionData: (payload: SessionRecord) => ({ type: 'call/UPDATE_SESSION_DATA', payload }) as const,
};

export const callReducer = createReducer<CallState, ActionsOf<typeof Call> | Restore>(initialState, {
  // No call outlives the app, but one that was declined doesn't ring at the next start.
  'store/RESTORE': (state, { saved }) => {
    const former = { ...state, ...(saved.Call as CallState | undefined) };
    return { ...former, calls: former.calls.filter(({ _STATUS }) => _STATUS === CALL_CONSTANTS.REJECTED) };
  },
  'call/incoming_call': (state, { payload }) => ({
    ...state,
    calls: [...state.calls.filter(({ token }) => token !== payload.token), payload],
  }),
  // It is over, and nobody can join it any more.
  'call/reset_call': (state, { selectedToken, channelid }) => {
    const stays = (call: CallRecord) => call.token !== selectedToken || (!!channelid && call.channelid !== channelid);
    const { calls, activeSessionsList } = state;
    if (calls.every(stays) && activeSessionsList.every(stays)) return state;
    return { ...state, calls: calls.filter(stays), activeSessionsList: activeSessionsList.filter(stays) };
  },
  'call/UPDATE_ACTIVE_SESSIONS_LIST': (state, { payload, lastUpdated }) => ({
    ...state,
    activeSessionsList: payload.length || state.activeSessionsList.length ? payload : state.activeSessionsList,
    sessionsListLastUpdated: { ...state.sessionsListLastUpdated, all: lastUpdated },
  }),
  'call/UPDATE_SESSIONS_LIST': (state, { token, payload, lastUpdated }) => ({
    ...state,
    sessionsList: { ...state.sessionsList, [token]: payload },
    sessionsListLastUpdated: { ...state.sessionsListLastUpdated, [token]: lastUpdated },
  }),
  'call/UPDATE_SESSIONS_LIST_MULTIPLE': (state, { payload, lastUpdatedPayload }) => ({
    ...state,
    sessionsList: { ...state.sessionsList, ...payload },
    sessionsListLastUpdated: { ...state.sessionsListLastUpdated, ...lastUpdatedPayload },
  }),
  'call/UPDATE_HMO_CONSULTS': (state, { token, payload, lastUpdated }) => ({
    ...state,
    hmoConsults: { ...state.hmoConsults, [token]: payload },
    hmoConsultsLastUpdated: { ...state.hmoConsultsLastUpdated, [token]: lastUpdated },
  }),
  'call/UPDATE_HMO_CONSULTS_MULTIPLE': (state, { payload, lastUpdatedPayload }) => ({
    ...state,
    hmoConsults: { ...state.hmoConsults, ...payload },
    hmoConsultsLastUpdated: { ...state.hmoConsultsLastUpdated, ...lastUpdatedPayload },
  }),
  'call/UPDATE_SESSION_DATA': (state, { payload }) => {
    if (!payload.token || !payload.channelid) return state;
    const key = channelIDCreator.session(payload.token, payload.channelid);
    return { ...state, sessionData: { ...state.sessionData, [key]: { ...state.sessionData[key], ...payload } } };
  },
});
