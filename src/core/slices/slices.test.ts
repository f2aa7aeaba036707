import { appVersions } from '@/core/config';
import type { Action } from '@/core/store/createReducer';
import { restore } from '@/core/store/restore';

import { Connection, connectionReducer } from './connection';
import { Debug, debugReducer } from './debug';
import { Navigation, navigationReducer } from './navigation';
import { System, type SystemState, systemReducer } from './system';
import { Time, timeReducer } from './time';

const stateAfter = <State>(reducer: (state: State | undefined, action: Action) => State, ...actions: Action[]): State =>
  [{ type: '' }, ...actions].reduce<State | undefined>(reducer, undefined) as State;

describe('System', () => {
  const running = appVersions.internalVersion;

  it.each([
    [{ appVersion: running }, { newVersion: false, refreshed: true, fromLastVersion: false }],
    [{ appVersion: running - 49 }, { newVersion: false, refreshed: false, fromLastVersion: false }],
    [{ appVersion: running - 50 }, { newVersion: true, refreshed: false, fromLastVersion: true }],
    [
      { appVersion: running, fromLastVersion: true },
      { newVersion: false, refreshed: true, fromLastVersion: true },
    ],
    [{}, { newVersion: true, refreshed: false, fromLastVersion: true }],
  ])('compares the version that ran last: %j', (saved, expected) => {
    expect(stateAfter(systemReducer, restore({ System: saved }))).toMatchObject({ ...expected, appVersion: running });
  });

  it('switches a topic off first, and leaves the others', () => {
    const toggle = (topic: string) => System.toggleUserPreference({ topic, accountId: 'A' });
    const { userPreferredTopics } = stateAfter(systemReducer, toggle('news'), toggle('news'), toggle('offers'));
    expect(userPreferredTopics).toEqual({ A: { news: true, offers: false } });
  });

  it('changes nothing when a setting already has its value', () => {
    const state = stateAfter(systemReducer, System.updateSettings('guide', 1));
    expect(systemReducer(state, System.updateSettings('guide', 1))).toBe(state);
  });

  it.each([
    ['the only patient of a doctor', 'T3', { d1: ['p1', 'p2'] }, ['p1', 'p2', 'p4']],
    ['one of two patients', 'T1', { d1: ['p2'], d2: ['p3'] }, ['p2', 'p3', 'p4']],
    ['a patient whose doctor is gone', 'T4', { d1: ['p1', 'p2'], d2: ['p3'] }, ['p1', 'p2', 'p3']],
    ['nobody', 'T9', { d1: ['p1', 'p2'], d2: ['p3'] }, ['p1', 'p2', 'p3', 'p4']],
  ])('forgets %s', (_, token, doctors, patients) => {
    const old: Partial<SystemState> = {
      tokenDataSave: {
        T1: { doctor: 'd1', patient: 'p1' },
        T2: { doctor: 'd1', patient: 'p2' },
        T3: { doctor: 'd2', patient: 'p3' },
        T4: { doctor: 'd3', patient: 'p4' },
      },
      doctorsSave: { d1: { patients: { p1: {}, p2: {} } }, d2: { patients: { p3: {} } } },
      patientsSave: { p1: {}, p2: {}, p3: {}, p4: {} },
    };
    const state = stateAfter(systemReducer, restore({ System: old }), System.removeSpecificTokenData(token));
    const left = Object.entries(state.doctorsSave).map(([id, doctor]) => [id, Object.keys(doctor.patients ?? {})]);
    expect(Object.fromEntries(left)).toEqual(doctors);
    expect(Object.keys(state.patientsSave)).toEqual(patients);
    expect(token in state.tokenDataSave).toBe(false);
  });
});

describe('Debug', () => {
  const event = (name: string) => Debug.saveLogEvent({ name, timestamp: '' });
  const events = (...actions: Action[]) =>
    stateAfter(debugReducer, ...actions).debugFeatures.LogEvents?.events.map(({ name }) => name);

  it('logs events only while that is switched on, the newest first', () => {
    expect(events(event('a'))).toBeUndefined();
    expect(events(Debug.toggleLogEvents(true), event('a'), event('b'))).toEqual(['b', 'a']);
    expect(events(Debug.toggleLogEvents(true), event('a'), Debug.toggleLogEvents(false), event('b'))).toEqual([]);
  });

  it('forgets everything when it is switched off', () => {
    const initial = stateAfter(debugReducer);
    const on = [Debug.toggleDebug(), Debug.toggleItem('bypass'), Debug.addDebugText('a')];
    expect(stateAfter(debugReducer, ...on)).toMatchObject({
      IS_DEBUG: true,
      toggleSettings: { bypass: true },
      debugTexts: ['a'],
    });
    expect(stateAfter(debugReducer, ...on, Debug.toggleDebug())).toEqual(initial);
  });
});

it('keeps the place of a source whose entry is replaced, and empties the queue with a removed record', () => {
  const waiting = [
    Navigation.addQueue({ name: 'Tabbed/Home' }, 'PUSHNOTIF'),
    Navigation.addQueue({ name: 'Tabbed/Files' }, 'SOCKET'),
    Navigation.addQueue({ name: 'WarningScreen' }, 'PUSHNOTIF'),
    Navigation.cleanQueue(''),
  ];
  const { queue } = stateAfter(navigationReducer, ...waiting);
  expect(Object.entries(queue)).toEqual([
    ['PUSHNOTIF', { name: 'WarningScreen' }],
    ['SOCKET', { name: 'Tabbed/Files' }],
  ]);
  expect(stateAfter(navigationReducer, ...waiting, { type: 'profiles/REMOVE__TOKEN' }).queue).toEqual({});
});

it('takes the internet for lost while the socket is', () => {
  const lost = Connection.updateStatus({ target: 'socketConnection', value: 'reconnecting' });
  const phone = Connection.updateStatus({ target: 'internetConnection', value: false });
  expect(stateAfter(connectionReducer, lost).hasInternet).toBe(false);
  expect(stateAfter(connectionReducer, phone).hasInternet).toBe(true);
});

it('keeps the difference of the clocks when the time is lost', () => {
  const update = Time.updateServerTime;
  expect(stateAfter(timeReducer, update({ now: 'x', delta: 5 }), update({ now: null }), update())).toEqual({
    now: null,
    delta: 5,
  });
});
