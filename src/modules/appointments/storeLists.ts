import { store } from '@/core/store/store';

import { EventsList } from './eventsListSlice';
import type { RecordLists } from './types';

/** In milliseconds. Lists come in by the dozen, and each change of the store draws the screens anew. */
const pause = 400;

let waiting: Record<string, RecordLists> = {};
let timer: ReturnType<typeof setTimeout> | undefined;

/** Stores what came in of a patient record, together with all else that comes in about now. */
export function storeSoon(token: string, lists: RecordLists): void {
  waiting = { ...waiting, [token]: { ...waiting[token], ...lists } };
  timer ??= setTimeout(storeNow, pause);
}

/** Stores what waits. Lists of a record that the account no longer holds are dropped. */
export function storeNow(): void {
  clearTimeout(timer);
  timer = undefined;
  const held = store.getState().Account.details.validTokenObjectsByToken;
  const lists = Object.fromEntries(Object.entries(waiting).filter(([token]) => token in held));
  waiting = {};
  if (Object.keys(lists).length) store.dispatch(EventsList.multipleToken__addToAll(lists));
}
