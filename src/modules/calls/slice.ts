import type { CallRecord } from '@/core/navigation/callRecord';
import { reducerOf } from '@/core/store/reducerOf';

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

export const Call = {};

export const callReducer = reducerOf<CallState, never>(initialState, {});
