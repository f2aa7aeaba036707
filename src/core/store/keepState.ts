import type { KeyValueStore } from '@/platform/storage.types';

import type { RootState } from './rootReducer';
import { type SavedSlice, savedNames } from './slices';

export type SavingFailure = (slice: SavedSlice, failure: unknown) => void;

/** Changes that come within this time are written together. */
const delay = 300;

/** Writes each saved slice soon after it changed, and no other. */
export function keepState(
  storage: KeyValueStore,
  getState: () => RootState,
  asWritten: Partial<RootState>,
  report: SavingFailure,
) {
  let written = asWritten;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function write(name: SavedSlice, state: RootState) {
    try {
      storage.set(name, JSON.stringify(savedPart(name, state)));
      written = { ...written, [name]: state[name] };
    } catch (failure) {
      // It counts as unwritten, so the next change tries again.
      report(name, failure);
    }
  }

  function flush() {
    clearTimeout(timer);
    timer = undefined;
    const state = getState();
    for (const name of savedNames) if (state[name] !== written[name]) write(name, state);
  }

  return {
    /** Writes at once whatever has changed. */
    flush,
    /** Erases what is written. What changes from now on is written as ever. */
    purge() {
      storage.clear();
      written = getState();
    },
    saveSoon() {
      timer ??= setTimeout(flush, delay);
    },
  };
}

/** The answers of a health update are fetched anew; only how far the patient came is kept. */
const savedPart = (name: SavedSlice, state: RootState) =>
  name === 'HealthUpdate' ? { progress: state.HealthUpdate.progress } : state[name];
