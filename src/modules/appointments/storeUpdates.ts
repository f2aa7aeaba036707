import { store } from '@/core/store/store';

import { EventsList } from './eventsListSlice';
import type { AppointmentLists } from './types';

const batchIntervalMs = 400;

/** The fetched lists that aren't stored yet, by the token of their patient record. */
let queuedAppointmentLists: Record<string, AppointmentLists> = {};
let flushTimer: ReturnType<typeof setTimeout> | undefined;

/**
 * Stores the new lists after a short delay, together with the lists of other patient records. Each store update renders
 * the screens again, so there should be few.
 */
export function queueStoreUpdate(token: string, newLists: AppointmentLists): void {
  queuedAppointmentLists = { ...queuedAppointmentLists, [token]: { ...queuedAppointmentLists[token], ...newLists } };
  flushTimer ??= setTimeout(flushStoreUpdates, batchIntervalMs);
}

/** Stores the queued appointment lists now. Drops the lists of patient records that the account no longer has. */
export function flushStoreUpdates(): void {
  clearTimeout(flushTimer);
  flushTimer = undefined;
  const { validTokenObjectsByToken } = store.getState().Account.details;
  const validLists = Object.entries(queuedAppointmentLists).filter(([token]) => token in validTokenObjectsByToken);
  queuedAppointmentLists = {};
  if (validLists.length) store.dispatch(EventsList.multipleToken__addToAll(Object.fromEntries(validLists)));
}
