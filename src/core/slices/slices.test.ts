import { appVersions } from '@/core/config';
import type { Action } from '@/core/store/createReducer';
import { restore } from '@/core/store/restore';

import { Connection, connectionReducer } from './connection';
import { Debug, debugReducer } from './debug';
import { Navigation, navigationReducer } from './navigation';
import { System, type SystemState, systemReducer } from './system';
import { Time, timeReducer } from './time';

/** Runs the actions on the initial state. */
function runActions<State>(reducer: (state: State | undefined, action: Action) => State, ...actions: Action[]): State {
  let state = reducer(undefined, { type: '' });
  for (const action of actions) state = reducer(state, action);
  return state;
}

describe('System', () => {
  const currentVersion = appVersions.internalVersion;

  it.each([
    [{ appVersion: currentVersion }, { newVersion: false, refreshed: true, fromLastVersion: false }],
    [{ appVersion: currentVersion - 49 }, { newVersion: false, refreshed: false, fromLastVersion: false }],
    [{ appVersion: currentVersion - 50 }, { newVersion: true, refreshed: false, fromLastVersion: true }],
    [
      { appVersion: currentVersion, fromLastVersion: true },
      { newVersion: false, refreshed: true, fromLastVersion: true },
    ],
    [{}, { newVersion: true, refreshed: false, fromLastVersion: true }],
  ])('detects an update by the version of the last start: %j', (savedState, expectedState) => {
    const state = runActions(systemReducer, restore({ System: savedState }));
    expect(state).toMatchObject({ ...expectedState, appVersion: currentVersion });
  });

  it('toggles one notification topic, which is on by default', () => {
    const toggleTopic = (topic: string) => System.toggleUserPreference({ topic, accountId: 'A' });
    const { userPreferredTopics } = runActions(
      systemReducer,
      toggleTopic('news'),
      toggleTopic('news'),
      toggleTopic('offers'),
    );
    expect(userPreferredTopics).toEqual({ A: { news: true, offers: false } });
  });

  it('returns the same state if a setting already has the value', () => {
    const state = runActions(systemReducer, System.updateSettings('guide', 1));
    expect(systemReducer(state, System.updateSettings('guide', 1))).toBe(state);
  });

  it.each([
    ['the only patient of a doctor', 'T3', { d1: ['p1', 'p2'] }, ['p1', 'p2', 'p4']],
    ['one of two patients', 'T1', { d1: ['p2'], d2: ['p3'] }, ['p2', 'p3', 'p4']],
    ['a patient without a saved doctor', 'T4', { d1: ['p1', 'p2'], d2: ['p3'] }, ['p1', 'p2', 'p3']],
    ['nobody for an unknown token', 'T9', { d1: ['p1', 'p2'], d2: ['p3'] }, ['p1', 'p2', 'p3', 'p4']],
  ])('removes %s', (_, token, expectedDoctors, expectedPatients) => {
    const savedState: Partial<SystemState> = {
      tokenDataSave: {
        T1: { doctor: 'd1', patient: 'p1' },
        T2: { doctor: 'd1', patient: 'p2' },
        T3: { doctor: 'd2', patient: 'p3' },
        T4: { doctor: 'd3', patient: 'p4' },
      },
      doctorsSave: { d1: { patients: { p1: {}, p2: {} } }, d2: { patients: { p3: {} } } },
      patientsSave: { p1: {}, p2: {}, p3: {}, p4: {} },
    };
    const state = runActions(systemReducer, restore({ System: savedState }), System.removeSpecificTokenData(token));
    const doctors = Object.entries(state.doctorsSave).map(([id, doctor]) => [id, Object.keys(doctor.patients ?? {})]);
    expect(Object.fromEntries(doctors)).toEqual(expectedDoctors);
    expect(Object.keys(state.patientsSave)).toEqual(expectedPatients);
    expect(token in state.tokenDataSave).toBe(false);
  });
});

describe('Debug', () => {
  const logEvent = (name: string) => Debug.saveLogEvent({ name, timestamp: '' });
  const getLoggedNames = (...actions: Action[]) => {
    const { LogEvents } = runActions(debugReducer, ...actions).debugFeatures;
    return LogEvents?.events.map(({ name }) => name);
  };

  it('logs events only while the log is on, the newest first', () => {
    const [turnOn, turnOff] = [Debug.toggleLogEvents(true), Debug.toggleLogEvents(false)];
    expect(getLoggedNames(logEvent('a'))).toBeUndefined();
    expect(getLoggedNames(turnOn, logEvent('a'), logEvent('b'))).toEqual(['b', 'a']);
    expect(getLoggedNames(turnOn, logEvent('a'), turnOff, logEvent('b'))).toEqual([]);
  });

  it('resets all debug settings when the debug mode is turned off', () => {
    const initialState = runActions(debugReducer);
    const actions = [Debug.toggleDebug(), Debug.toggleItem('bypass'), Debug.addDebugText('a')];
    expect(runActions(debugReducer, ...actions)).toMatchObject({
      IS_DEBUG: true,
      toggleSettings: { bypass: true },
      debugTexts: ['a'],
    });
    expect(runActions(debugReducer, ...actions, Debug.toggleDebug())).toEqual(initialState);
  });
});

it('replaces a queued route without changing the order, and clears the queue when a patient record is removed', () => {
  const queueActions = [
    Navigation.addQueue({ name: 'Tabbed/Home' }, 'PUSHNOTIF'),
    Navigation.addQueue({ name: 'Tabbed/Files' }, 'SOCKET'),
    Navigation.addQueue({ name: 'WarningScreen' }, 'PUSHNOTIF'),
    Navigation.cleanQueue(''),
  ];
  const { queue } = runActions(navigationReducer, ...queueActions);
  expect(Object.entries(queue)).toEqual([
    ['PUSHNOTIF', { name: 'WarningScreen' }],
    ['SOCKET', { name: 'Tabbed/Files' }],
  ]);
  expect(runActions(navigationReducer, ...queueActions, { type: 'profiles/REMOVE__TOKEN' }).queue).toEqual({});
});

it('sets hasInternet by the status of the socket only', () => {
  const socketLost = Connection.updateStatus({ target: 'socketConnection', value: 'reconnecting' });
  const internetLost = Connection.updateStatus({ target: 'internetConnection', value: false });
  expect(runActions(connectionReducer, socketLost).hasInternet).toBe(false);
  expect(runActions(connectionReducer, internetLost).hasInternet).toBe(true);
});

it('keeps the difference between the clocks when the server’s time is unknown', () => {
  const { updateServerTime } = Time;
  const actions = [updateServerTime({ now: 'x', delta: 5 }), updateServerTime({ now: null }), updateServerTime()];
  expect(runActions(timeReducer, ...actions)).toEqual({ now: null, delta: 5 });
});
