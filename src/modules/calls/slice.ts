import type { CallRecord } from '@/core/navigation/callRecord';
import { type ActionsOf, reducerOf } from '@/core/store/reducerOf';
import type { Restore } from '@/core/store/restore';

export type CallState = {
  calls: CallRecord[];
  /** The account's online consultations that are under way. */
  activeSessionsList: CallRecord[];
  sessionsList: Record<string, unknown>;
  sessionsListLastUpdated: Record<string, unknown>;
  sessionData: Record<string, unknown>;
  hmoConsults: Record<string, unknown>;
  hmoConsultsLastUpdated: Record<string, unknown>;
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
  updateActiveSessionsList: (payload: CallRecord[]) => ({ type: 'call/UPDATE_ACTIVE_SESSIONS_LIST', payload }) as const,
};

export const callReducer = reducerOf<CallState, ActionsOf<typeof Call> | Restore>(initialState, {
  // No call outlives the app.
  'store/RESTORE': (state, { saved }) => ({ ...state, ...(saved.Call as CallState | undefined), calls: [] }),
  'call/incoming_call': (state, { payload }) => ({
    ...state,
    calls: [...state.calls.filter(({ token }) => token !== payload.token), payload],
  }),
  'call/UPDATE_ACTIVE_SESSIONS_LIST': (state, { payload }) => ({ ...state, activeSessionsList: payload }),
});
