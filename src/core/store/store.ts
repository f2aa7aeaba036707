import { AppState } from 'react-native';
import { legacy_createStore as createStore } from 'redux';

import { openStorage } from '@/platform/storage';

import type { Action } from './createReducer';
import { loadState, type SavingFailure } from './loadState';
import { persistState } from './persistState';
import { isReset, type RootState, rootReducer } from './rootReducer';

const failures = new Map<string, unknown>();
let tell: SavingFailure | undefined;

/** The first failure of each slice; the log needs the store, so it listens once both stand. */
const report: SavingFailure = (slice, failure) => {
  if (failures.has(slice)) return;
  failures.set(slice, failure);
  tell?.(slice, failure);
};

const storage = openStorage('state');
const { state, asWritten } = loadState(storage, report);
const plainStore = createStore<RootState, Action>(rootReducer, state);
const { flush, purge, saveSoon } = persistState(storage, plainStore.getState, asWritten, report);

/** The app's one store. */
export const store = {
  ...plainStore,
  dispatch<Sent extends Action>(action: Sent): Sent {
    plainStore.dispatch(action);
    if (isReset(action)) {
      // At once, since the app may start anew right after a sign-out; and all of it, also what could not be read.
      purge();
      flush();
    }
    return action;
  },
};

/** What is saved of the store. */
export const persistor = {
  flush,
  purge,
  /** Tells of each slice that could not be read or written, also of those before this call. */
  onFailure(listener: SavingFailure) {
    tell = listener;
    failures.forEach((failure, slice) => {
      listener(slice, failure);
    });
  },
  /** Tells when another tab of the browser has signed this account out. */
  onSignOutElsewhere: (listener: () => void) =>
    storage.watch('Account', (former, next) => {
      const { accessToken } = store.getState().Account;
      const holds = (saved: string | null) => !!saved?.includes(JSON.stringify(accessToken));
      if (accessToken && holds(former) && !holds(next)) listener();
    }),
};

const restored = Promise.resolve();

/** Resolves once the saved state is back, which it is as soon as the store stands. */
export const rehydration = () => restored;

store.subscribe(saveSoon);
saveSoon();
// A timer may not fire any more once the app is out of sight.
AppState.addEventListener('change', (next) => {
  if (next !== 'active') flush();
});
