import { openStorage } from '@/platform/storage';

import { clearFetchedData } from './fetchedData';
import { mergeEntries } from './lazyEntries';
import { persistState } from './persistState';
import { type RootState, rootReducer } from './rootReducer';

type StoreModules = typeof import('./store') & typeof import('./ActionCreators');

/** Restarts the app: loads the store's modules again, with the state that was saved before. */
function startApp(): StoreModules {
  let modules = {} as StoreModules;
  jest.isolateModules(() => {
    modules = { ...require('./store'), ...require('./ActionCreators') };
  });
  return modules;
}

const getSavedValue = (key: string) => JSON.parse(localStorage.getItem(`state:${key}`) ?? 'null');
const setSavedJSON = (key: string, json: string) => localStorage.setItem(`state:${key}`, json);
const initialState = rootReducer(undefined, { type: '' });

beforeEach(() => {
  jest.useFakeTimers();
  localStorage.clear();
});
afterEach(() => {
  jest.clearAllTimers();
  jest.useRealTimers();
  jest.restoreAllMocks();
});

it('restores the saved slices after a restart, but not the others', async () => {
  const { store, ActionCreators } = startApp();
  store.dispatch(ActionCreators.NewMarker.updateNewFeature('labs', '2026-01-01'));
  store.dispatch(ActionCreators.System.updateSettings('guide', true));
  store.dispatch(ActionCreators.Time.updateServerTime({ delta: 5 }));
  store.dispatch(ActionCreators.Call.incomingCall({ token: 'A' }));
  jest.runOnlyPendingTimers();

  const restartedApp = startApp();
  await restartedApp.rehydration();
  const state = restartedApp.store.getState();
  expect(state.NewMarker.feature).toEqual({ labs: '2026-01-01' });
  expect(state.System).toMatchObject({ settings: { guide: true }, refreshed: true });
  expect([state.Time, state.Call]).toEqual([initialState.Time, initialState.Call]);
});

it('replaces whole fields of the initial state with the saved ones', () => {
  setSavedJSON('Files', '{"cache":{"all":{"u1":{}}},"id":{"A":{}}}');
  setSavedJSON('HealthUpdate', '{"progress":{"r1":0.5}}');
  const { Files, HealthUpdate } = startApp().store.getState();
  expect(Files).toEqual({ ...initialState.Files, cache: { all: { u1: {} } }, id: { A: {} } });
  expect(HealthUpdate).toEqual({ ...initialState.HealthUpdate, progress: { r1: 0.5 } });
});

it('resets only the slices that are unreadable, and reports them', () => {
  setSavedJSON('Chat', '{"lastFetch":{"A"');
  setSavedJSON('Chat/A', '[{"id":1}]');
  setSavedJSON('Chat/B', '[{"id":');
  setSavedJSON('Unread', '[1]');
  setSavedJSON('System', 'null');
  setSavedJSON('NewMarker', '{"feature":{"labs":1}}');
  const { store, persistor } = startApp();
  const handleFailure = jest.fn();
  persistor.onFailure(handleFailure);

  const { Chat, Unread, System, NewMarker } = store.getState();
  expect(Chat).toEqual({ ...initialState.Chat, chatItems: { A: [{ id: 1 }] } });
  expect([Unread, System]).toEqual([initialState.Unread, initialState.System]);
  expect(NewMarker.feature).toEqual({ labs: 1 });
  expect(handleFailure.mock.calls.map(([slice]) => slice).sort()).toEqual(['Chat', 'System', 'Unread']);

  jest.runOnlyPendingTimers();
  expect(getSavedValue('Unread')).toEqual(initialState.Unread);
});

it('resets only the fields that another version of the app has saved with another type', () => {
  setSavedJSON('DoctorPatientsList', '{"data":null,"consents":[],"pendingTokens":["A"]}');
  setSavedJSON('System', '{"topics":{"news":true},"uuid":"1","appVersion":"20250731","fromStoreStatus":true}');
  setSavedJSON('BabyBook', '{"selectedBabyID":"b1"}');
  const { store, persistor } = startApp();
  const handleFailure = jest.fn();
  persistor.onFailure(handleFailure);

  const { DoctorPatientsList, System, BabyBook } = store.getState();
  expect(DoctorPatientsList).toEqual({ ...initialState.DoctorPatientsList, pendingTokens: ['A'] });
  expect(System).toMatchObject({ topics: [], uuid: '1', fromStoreStatus: true });
  expect(BabyBook.selectedBabyID).toBe('b1');
  expect(handleFailure.mock.calls.map(([slice]) => slice)).toEqual(['DoctorPatientsList', 'System']);
});

it('removes only the invalid entries of a field', () => {
  setSavedJSON('Partner', '{"partners":[null,{"code":"a"}]}');
  setSavedJSON('EventsList', '{"future":{"A":null,"B":[null,{"requestid":"1"}],"C":{"a":1}}}');
  setSavedJSON('SearchBot', '{"sessionObj":{"messages":[null],"questions":null}}');
  setSavedJSON('Delivery', '{"allOrders":{"data":{"a":1},"lastUpdated":"2026-01-01"}}');
  setSavedJSON('Files', '{"cache":{"all":[],"id":{"A":{}}}}');
  setSavedJSON('DoctorPatientsList', '{"patients":{"A":"a","B":{"id":"B"}},"allBills":{"data":{"a":1}}}');
  const { Partner, EventsList, SearchBot, Delivery, Files, DoctorPatientsList } = startApp().store.getState();
  expect(Partner.partners).toEqual([{ code: 'a' }]);
  expect(EventsList.future).toEqual({ B: [{ requestid: '1' }] });
  expect(SearchBot.sessionObj).toEqual({ messages: [], questions: null });
  expect(Delivery.allOrders).toEqual({ lastUpdated: '2026-01-01' });
  expect(Files.cache).toEqual({ all: {}, id: { A: {} } });
  expect([DoctorPatientsList.patients, DoctorPatientsList.allBills]).toEqual([{ B: { id: 'B' } }, {}]);
});

it('keeps only unsent messages when fetched data is cleared', () => {
  const message = { id: '1', message: 'Hello', sent: false };
  const Chat = { ...initialState.Chat, chatItems: { A: [message, { id: '2' }], B: [{ id: '3', sent: true }] } };
  const state = rootReducer({ ...initialState, Chat } as unknown as RootState, clearFetchedData);
  expect(state.Chat).toEqual({ ...initialState.Chat, chatItems: { A: [message] } });
});

it('saves only the changed slice, and several changes at once', () => {
  startApp();
  jest.runOnlyPendingTimers();
  const { store, ActionCreators } = startApp();
  jest.runOnlyPendingTimers();

  const setItem = jest.spyOn(Storage.prototype, 'setItem');
  store.dispatch(ActionCreators.NewMarker.updateNewFeature('a', 1));
  store.dispatch(ActionCreators.NewMarker.updateNewFeature('b', 2));
  store.dispatch(ActionCreators.Connection.updateStatus({ target: 'internetConnection', value: false }));
  expect(setItem).not.toHaveBeenCalled();
  jest.runOnlyPendingTimers();
  expect(setItem.mock.calls).toEqual([['state:NewMarker', '{"feature":{"a":1,"b":2}}']]);
});

it('saves only the conversation that has changed', () => {
  setSavedJSON('Chat/A', '[{"id":1}]');
  setSavedJSON('Chat/B', '[{"id":2}]');
  const chat = startApp().store.getState().Chat;
  let state = { ...initialState, Chat: chat };
  const storage = openStorage('state');
  const { flush } = persistState({
    storage,
    getState: () => state,
    unchangedSlices: state,
    reportFailure: jest.fn(),
  });

  const setItem = jest.spyOn(Storage.prototype, 'setItem');
  state = { ...state, Chat: { ...chat, chatItems: mergeEntries(chat.chatItems, { B: [] }) } };
  flush();
  expect(setItem.mock.calls.map(([key]) => key)).toEqual(['state:Chat', 'state:Chat/B']);

  state = { ...state, Chat: { ...chat, chatItems: { B: [] } } };
  flush();
  expect(storage.keys().filter((key) => key.startsWith('Chat/'))).toEqual(['Chat/B']);
});

it('saves a slice with the next change if the phone’s storage was full', () => {
  const { store, ActionCreators } = startApp();
  jest.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new Error('full');
  });
  store.dispatch(ActionCreators.NewMarker.updateNewFeature('a', 1));
  jest.runOnlyPendingTimers();
  expect(getSavedValue('NewMarker')).toBeNull();

  jest.restoreAllMocks();
  store.dispatch(ActionCreators.System.updateTopics(['news']));
  jest.runOnlyPendingTimers();
  expect(getSavedValue('NewMarker')).toEqual({ feature: { a: 1 } });
});

describe.each(['system/reset', 'debug__reset', 'account/LOGOUT'])('%s', (type) => {
  const resetAction = { type, status: 'expired' };

  it('resets every slice', () => {
    const usedSlices = Object.entries(initialState).map(([name, slice]) => [name, { ...slice, used: true }]);
    const usedState = Object.fromEntries(usedSlices);
    const { Account, Doubts, ...otherSlices } = rootReducer(usedState as unknown as RootState, resetAction);
    const { Account: initialAccount, Doubts: initialDoubts, ...initialOtherSlices } = initialState;
    expect(otherSlices).toEqual(initialOtherSlices);
    expect(Object.keys(otherSlices)).toHaveLength(32);
    // Requests without a response stay after a sign-out, so that a patient who signs in again can't order twice by
    // mistake.
    expect(Doubts).toEqual(type === 'account/LOGOUT' ? usedState.Doubts : initialDoubts);
    expect(Account).toEqual({ ...initialAccount, logoutStatus: type === 'account/LOGOUT' ? 'expired' : '' });
  });

  it('deletes the saved state, and saves later changes', () => {
    setSavedJSON('HealthUpdate', '{"progress":{"r1":0.5}}');
    setSavedJSON('NewMarker', '{"feature":{"labs":1}}');
    setSavedJSON('Chat/A', '[{"id":1}]');
    setSavedJSON('Chat/B', '[{"id":');
    const { store, ActionCreators } = startApp();
    store.dispatch(resetAction);
    expect([getSavedValue('Chat/A'), getSavedValue('Chat/B')]).toEqual([null, null]);
    expect([getSavedValue('HealthUpdate').progress, getSavedValue('NewMarker')]).toEqual([
      initialState.HealthUpdate.progress,
      initialState.NewMarker,
    ]);

    store.dispatch(ActionCreators.NewMarker.updateNewFeature('b', 2));
    jest.runOnlyPendingTimers();
    expect(getSavedValue('NewMarker')).toEqual({ feature: { b: 2 } });
  });
});
