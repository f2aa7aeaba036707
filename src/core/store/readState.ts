import type { KeyValueStore } from '@/platform/storage.types';

import type { SavingFailure } from './keepState';
import type { Action } from './reducerOf';
import { restore } from './restore';
import { type RootState, rootReducer } from './rootReducer';
import { type SavedSlice, savedNames, savedSlices } from './slices';

/** These take from their record only what still holds. */
const restoreThemselves: SavedSlice[] = ['Account', 'Call', 'System'];

type Records = Partial<Record<SavedSlice, object>>;

/** The state of a new start, and those of its slices that stand in the storage just so. */
export function readState(storage: KeyValueStore, report: SavingFailure) {
  const state = rootReducer(undefined, { type: 'store/START' });
  const records = readRecords(storage, report);
  const asWritten: Partial<RootState> = {};

  for (const name of Object.keys(records) as SavedSlice[]) {
    if (!restoreThemselves.includes(name)) {
      Object.assign(asWritten, { [name]: { ...state[name], ...records[name] } });
      continue;
    }
    try {
      const reducer = savedSlices[name] as (state: unknown, action: Action) => unknown;
      Object.assign(state, { [name]: reducer(state[name], restore(records)) });
    } catch (failure) {
      report(name, failure);
    }
  }
  return { state: { ...state, ...asWritten }, asWritten };
}

/** A record that can't be read costs its slice and no other. */
function readRecords(storage: KeyValueStore, report: SavingFailure): Records {
  const records: Records = {};
  for (const name of savedNames) {
    try {
      const text = storage.get(name);
      if (text !== undefined) records[name] = asRecord(JSON.parse(text));
    } catch (failure) {
      report(name, failure);
    }
  }
  return records;
}

function asRecord(value: unknown): object {
  if (typeof value === 'object' && value && !Array.isArray(value)) return value;
  throw new TypeError('A saved slice is no record.');
}
