import type { KeyValueStore } from '@/platform/storage.types';

import type { SavingFailure } from './loadState';
import { toRecords } from './records';
import type { RootState } from './rootReducer';
import { type SavedSlice, savedSliceNames } from './slices';

/** Changes that come within this time are written together. */
const delay = 300;

/** Writes each saved slice soon after it changed, and no other. */
export function persistState(
  storage: KeyValueStore,
  getState: () => RootState,
  asWritten: Partial<RootState>,
  report: SavingFailure,
) {
  let slices = asWritten;
  let records = new Map<string, unknown>();
  for (const name of Object.keys(asWritten) as SavedSlice[]) {
    for (const [key, value] of toRecords(name, getState())) records.set(key, value);
  }
  let timer: ReturnType<typeof setTimeout> | undefined;

  function write(name: SavedSlice, state: RootState) {
    const present = toRecords(name, state);
    for (const [key, value] of present) {
      if (records.get(key) === value) continue;
      storage.set(key, JSON.stringify(typeof value === 'function' ? value() : value));
      records.set(key, value);
    }
    for (const key of records.keys()) {
      if (!key.startsWith(`${name}/`) || present.has(key)) continue;
      storage.remove(key);
      records.delete(key);
    }
    slices = { ...slices, [name]: state[name] };
  }

  function flush() {
    clearTimeout(timer);
    timer = undefined;
    const state = getState();
    for (const name of savedSliceNames) {
      if (state[name] === slices[name]) continue;
      try {
        write(name, state);
      } catch (failure) {
        // It counts as unwritten, so the next change tries again.
        report(name, failure);
      }
    }
  }

  return {
    /** Writes at once whatever has changed. */
    flush,
    /** Erases all that is written. The whole state is written again with its next change. */
    purge() {
      storage.clear();
      records = new Map();
      slices = {};
    },
    saveSoon() {
      timer ??= setTimeout(flush, delay);
    },
  };
}
