import type { KeyValueStore } from '@/platform/storage.types';

import type { StorageFailureListener } from './loadState';
import type { RootState } from './rootReducer';
import { type SavedSlice, savedSliceNames } from './slices';
import { getStorageEntries } from './storageEntries';

/** All changes within this time are saved together. */
const saveDelayMs = 300;

type Options = {
  storage: KeyValueStore;
  getState: () => RootState;
  /** The slices of the current state that the storage already contains. They don't have to be saved again. */
  unchangedSlices: Partial<RootState>;
  reportFailure: StorageFailureListener;
};

/** Creates the functions that save the state on the phone. They only save slices that have changed. */
export function persistState({ storage, getState, unchangedSlices, reportFailure }: Options) {
  let storedSlices = unchangedSlices;
  let storedValues = new Map<string, unknown>();
  for (const sliceName of Object.keys(unchangedSlices) as SavedSlice[]) {
    for (const [key, value] of getStorageEntries(sliceName, getState())) storedValues.set(key, value);
  }
  let timer: ReturnType<typeof setTimeout> | undefined;

  function saveSlice(sliceName: SavedSlice, state: RootState) {
    const currentValues = getStorageEntries(sliceName, state);
    for (const [key, value] of currentValues) {
      if (storedValues.get(key) === value) continue;
      const plainValue = typeof value === 'function' ? value() : value;
      storage.set(key, JSON.stringify(plainValue));
      storedValues.set(key, value);
    }
    // The `Chat` slice has a storage key for each conversation. Remove the keys of deleted conversations.
    for (const key of storedValues.keys()) {
      const isConversation = key.startsWith(`${sliceName}/`);
      if (!isConversation || currentValues.has(key)) continue;
      storage.remove(key);
      storedValues.delete(key);
    }
    storedSlices = { ...storedSlices, [sliceName]: state[sliceName] };
  }

  function flush() {
    clearTimeout(timer);
    timer = undefined;
    const state = getState();
    for (const sliceName of savedSliceNames) {
      if (state[sliceName] === storedSlices[sliceName]) continue;
      try {
        saveSlice(sliceName, state);
      } catch (failure) {
        // `storedSlices` still contains the old slice, so the next change of the state tries to save this slice again.
        reportFailure(sliceName, failure);
      }
    }
  }

  return {
    /** Saves all changes immediately. */
    flush,
    /** Deletes everything from the storage. The next change saves the whole state again. */
    purge() {
      storage.clear();
      storedValues = new Map();
      storedSlices = {};
    },
    saveSoon() {
      timer ??= setTimeout(flush, saveDelayMs);
    },
  };
}
