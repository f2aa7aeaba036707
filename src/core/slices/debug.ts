import { type ActionsOf, createReducer } from '@/core/store/createReducer';

export type LoggedEvent = { name: string; parameters?: unknown; timestamp: string };

/** Nothing is here until the log is switched on or off for the first time. The newest event comes first. */
type EventLog = { enabled: boolean; events: LoggedEvent[] };

export type DebugState = {
  IS_DEBUG: boolean;
  debugTexts: unknown[];
  setDebugSettings: Record<string, unknown>;
  debugFeatures: { LogEvents?: EventLog };
  toggleSettings: Record<string, boolean>;
};

export const Debug = {
  /** Empties the whole store. @unused */
  reset: () => ({ type: 'debug__reset' }) as const,
  /** @unused */
  toggleDebug: () => ({ type: 'TOGGLE_DEBUG' }) as const,
  /** @unused */
  addDebugText: (payload: unknown) => ({ type: 'ADD_DEBUG_TEXT', payload }) as const,
  /** @unused */
  setDebugSetting: (key: string, value: unknown) => ({ type: 'SET_DEBUG_SETTINGS', key, value }) as const,
  toggleLogEvents: (payload: boolean) => ({ type: 'TOGGLE_LOGEVENTS', payload }) as const,
  saveLogEvent: (payload: LoggedEvent) => ({ type: 'SAVE_LOGEVENT', payload }) as const,
  resetLogEvents: () => ({ type: 'RESET_LOGEVENTS' }) as const,
  toggleItem: (payload: string) => ({ type: 'TOGGLE_ITEM', payload }) as const,
  setToggleItem: (target: string, value: boolean) => ({ type: 'SET_TOGGLE_ITEM', payload: { target, value } }) as const,
};

const initialState: DebugState = {
  IS_DEBUG: false,
  debugTexts: [],
  setDebugSettings: {},
  debugFeatures: {},
  toggleSettings: {},
};

export const debugReducer = createReducer<DebugState, ActionsOf<typeof Debug>>(initialState, {
  TOGGLE_DEBUG: (state) => (state.IS_DEBUG ? initialState : { ...state, IS_DEBUG: true }),
  ADD_DEBUG_TEXT: (state, { payload }) => ({ ...state, debugTexts: state.debugTexts.concat(payload) }),
  SET_DEBUG_SETTINGS: (state, { key, value }) => ({
    ...state,
    setDebugSettings: { ...state.setDebugSettings, [key]: value },
  }),
  TOGGLE_LOGEVENTS: (state, { payload }) => withEventLog(state, { enabled: payload, events: [] }),
  SAVE_LOGEVENT: (state, { payload }) => changeEvents(state, (events) => [payload, ...events]),
  RESET_LOGEVENTS: (state) => changeEvents(state, () => []),
  TOGGLE_ITEM: (state, { payload }) => withToggle(state, payload, !state.toggleSettings[payload]),
  SET_TOGGLE_ITEM: (state, { payload: { target, value } }) => withToggle(state, target, value),
});

const withEventLog = (state: DebugState, LogEvents: EventLog): DebugState => ({
  ...state,
  debugFeatures: { ...state.debugFeatures, LogEvents },
});

function changeEvents(state: DebugState, change: (events: LoggedEvent[]) => LoggedEvent[]): DebugState {
  const log = state.debugFeatures.LogEvents;
  return log?.enabled ? withEventLog(state, { ...log, events: change(log.events) }) : state;
}

const withToggle = (state: DebugState, name: string, value: boolean): DebugState => ({
  ...state,
  toggleSettings: { ...state.toggleSettings, [name]: value },
});
