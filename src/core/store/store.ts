import { AppState } from 'react-native';
import { legacy_createStore as createStore } from 'redux';

import { openStorage } from '@/platform/storage';

import type { Action } from './createReducer';
import { loadState, type StorageFailureListener } from './loadState';
import { persistState } from './persistState';
import { isReset, type RootState, rootReducer } from './rootReducer';

/** Errors while loading or saving slices, by slice name. `onFailure` also reports errors from before its call. */
const storageFailures = new Map<string, unknown>();
let notifyFailureListener: StorageFailureListener | undefined;

const reportFailure: StorageFailureListener = (sliceName, failure) => {
  if (storageFailures.has(sliceName)) return;
  storageFailures.set(sliceName, failure);
  notifyFailureListener?.(sliceName, failure);
};

const storage = openStorage('state');
const { state, unchangedSlices } = loadState(storage, reportFailure);
const reduxStore = createStore<RootState, Action>(rootReducer, state);
const { flush, purge, saveSoon } = persistState({
  storage,
  getState: reduxStore.getState,
  unchangedSlices,
  reportFailure,
});

export const store = {
  ...reduxStore,
  dispatch<SentAction extends Action>(action: SentAction): SentAction {
    reduxStore.dispatch(action);
    if (isReset(action)) {
      // The storage can contain data that couldn't be loaded. Delete this data too.
      purge();
      // Save the reset state immediately, because the app may restart right after a sign-out.
      flush();
    }
    return action;
  },
};

/** Saves the store's state on the phone. */
export const persistor = {
  flush,
  purge,
  /** Calls the listener for each slice that can't be loaded or saved, including earlier failures. */
  onFailure(listener: StorageFailureListener) {
    notifyFailureListener = listener;
    storageFailures.forEach((failure, sliceName) => {
      listener(sliceName, failure);
    });
  },
  /** Calls the listener when the patient signs out of this account in another browser tab. */
  onSignOutElsewhere: (listener: () => void) =>
    storage.watch('Account', (previousAccount, newAccount) => {
      const { accessToken } = store.getState().Account;
      const hasAccessToken = (accountJSON: string | null) => !!accountJSON?.includes(JSON.stringify(accessToken));
      const isSignedOut = hasAccessToken(previousAccount) && !hasAccessToken(newAccount);
      if (accessToken && isSignedOut) listener();
    }),
};

const resolvedPromise = Promise.resolve();

/** Callers never have to wait for the saved state, because it is loaded before the store is created. */
export const rehydration = () => resolvedPromise;

store.subscribe(saveSoon);
saveSoon();
AppState.addEventListener('change', (status) => {
  // In the background, the timer of `saveSoon` may not fire any more.
  if (status !== 'active') flush();
});
