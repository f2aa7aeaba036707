import type { CallRecord } from '@/core/navigation/callRecord';
import { type ActionsOf, reducerOf } from '@/core/store/reducerOf';
import type { Restore } from '@/core/store/restore';

export type CallState = {
  calls: CallRecord[];
  activeSessionsList: unknown[];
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
};

export const callReducer = reducerOf<CallState, ActionsOf<typeof Call> | Restore>(initialState, {
  // No call outlives the app.
  'store/RESTORE': (state, { saved }) => ({ ...state, ...(saved.Call as CallState | undefined), calls: [] }),
  'call/incoming_call': (state, { payload }) => ({
    ...state,
    calls: [...state.calls.filter(({ token }) => token !== payload.token), payload],
  }),
});
