import { CALL_CONSTANTS, type CallRecord } from '@/core/navigation/callRecord';
import { type ActionsOf, createReducer } from '@/core/store/createReducer';
import type { Restore } from '@/core/store/restore';
import { channelIDCreator } from '@/modules/messaging/channels';

import type { SessionRecord } from './schemas';

/** The tokens in this state identify patient records. A patient record is a patient's data at one doctor. */
export type CallState = {
  /** The latest call of each patient record. */
  calls: CallRecord[];
  /** A session is one online consultation. */
  activeSessionsList: CallRecord[];
  /** All sessions, by the token of the patient record. */
  sessionsList: Record<string, SessionRecord[]>;
  /** When each patient record's sessions were last fetched, by token. The key "all" is for `activeSessionsList`. */
  sessionsListLastUpdated: Record<string, string>;
  /** Ended sessions, by the channel of their chat. */
  sessionData: Record<string, SessionRecord>;
  /** Consultations that a health card pays for, newest first, by the token of the patient record. */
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
  /** Replaces the latest call of the patient record. */
  incomingCall: (payload: CallRecord) => ({ type: 'call/incoming_call', payload }) as const,
  /** Without a `channelid`, removes all sessions of the patient record. */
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
  // Of the saved calls, keep the rejected ones, so that they don't ring again.
  'store/RESTORE': (state, { saved }) => {
    const restoredState = { ...state, ...(saved.Call as CallState | undefined) };
    const rejectedCalls = restoredState.calls.filter(({ _STATUS }) => _STATUS === CALL_CONSTANTS.REJECTED);
    return { ...restoredState, calls: rejectedCalls };
  },
  'call/incoming_call': (state, { payload }) => ({
    ...state,
    calls: [...state.calls.filter(({ token }) => token !== payload.token), payload],
  }),
  'call/reset_call': (state, { selectedToken, channelid }) => {
    const isOtherCall = (call: CallRecord) =>
      call.token !== selectedToken || (!!channelid && call.channelid !== channelid);
    const { calls, activeSessionsList } = state;
    const isUnchanged = calls.every(isOtherCall) && activeSessionsList.every(isOtherCall);
    if (isUnchanged) return state;
    return {
      ...state,
      calls: calls.filter(isOtherCall),
      activeSessionsList: activeSessionsList.filter(isOtherCall),
    };
  },
  'call/UPDATE_ACTIVE_SESSIONS_LIST': (state, { payload: activeSessions, lastUpdated }) => {
    // An empty list stays the same array, so that components that select it don't render again.
    const isStillEmpty = !activeSessions.length && !state.activeSessionsList.length;
    return {
      ...state,
      activeSessionsList: isStillEmpty ? state.activeSessionsList : activeSessions,
      sessionsListLastUpdated: { ...state.sessionsListLastUpdated, all: lastUpdated },
    };
  },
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
    const channel = channelIDCreator.session(payload.token, payload.channelid);
    const updatedSession = { ...state.sessionData[channel], ...payload };
    return { ...state, sessionData: { ...state.sessionData, [channel]: updatedSession } };
  },
});
