import { store } from '@/core/store/store';

import { EventsList } from './eventsListSlice';
import type { RecordLists } from './types';

/** In milliseconds. Many lists arrive at almost the same time, and each store update re-renders the screens. */
const batchInterval = 400;

let queuedLists: Record<string, RecordLists> = {};
let timer: ReturnType<typeof setTimeout> | undefined;

/** Stores the lists of a patient record in the next batch. */
export function queueStoreUpdate(token: string, lists: RecordLists): void {
  queuedLists = { ...queuedLists, [token]: { ...queuedLists[token], ...lists } };
  timer ??= setTimeout(flushStoreUpdates, batchInterval);
}

/** Stores all queued lists now. Drops those of patient records that the account no longer has. */
export function flushStoreUpdates(): void {
  clearTimeout(timer);
  timer = undefined;
  const { validTokenObjectsByToken } = store.getState().Account.details;
  const lists = Object.fromEntries(Object.entries(queuedLists).filter(([token]) => token in validTokenObjectsByToken));
  queuedLists = {};
  if (Object.keys(lists).length) store.dispatch(EventsList.multipleToken__addToAll(lists));
}
