import { type ActionsOf, createReducer } from '@/core/store/createReducer';

export type LoggedEvent = { name: string; parameters?: unknown; timestamp: string };

/** The analytics events that testers can see in the debug menu, the newest first. */
type EventLog = { enabled: boolean; events: LoggedEvent[] };

export type DebugState = {
  IS_DEBUG: boolean;
  debugTexts: unknown[];
  setDebugSettings: Record<string, unknown>;
  /** `LogEvents` is missing until a tester turns the event log on or off for the first time. */
  debugFeatures: { LogEvents?: EventLog };
  toggleSettings: Record<string, boolean>;
};

export const Debug = {
  /** Resets the whole store. @unused */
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
  TOGGLE_LOGEVENTS: (state, { payload }) => setEventLog(state, { enabled: payload, events: [] }),
  SAVE_LOGEVENT: (state, { payload }) => updateLoggedEvents(state, (events) => [payload, ...events]),
  RESET_LOGEVENTS: (state) => updateLoggedEvents(state, () => []),
  TOGGLE_ITEM: (state, { payload }) => setToggle(state, payload, !state.toggleSettings[payload]),
  SET_TOGGLE_ITEM: (state, { payload: { target, value } }) => setToggle(state, target, value),
});

const setEventLog = (state: DebugState, eventLog: EventLog): DebugState => ({
  ...state,
  debugFeatures: { ...state.debugFeatures, LogEvents: eventLog },
});

function updateLoggedEvents(state: DebugState, update: (events: LoggedEvent[]) => LoggedEvent[]): DebugState {
  const eventLog = state.debugFeatures.LogEvents;
  if (!eventLog?.enabled) return state;
  return setEventLog(state, { ...eventLog, events: update(eventLog.events) });
}

const setToggle = (state: DebugState, name: string, value: boolean): DebugState => ({
  ...state,
  toggleSettings: { ...state.toggleSettings, [name]: value },
});
