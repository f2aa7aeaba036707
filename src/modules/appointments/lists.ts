import { GetAccessToken } from '@/core/requests/account';
import { readAs } from '@/core/requests/readAs';
import { reported } from '@/core/requests/reported';
import { _get } from '@/core/requests/requests';
import { type Callbacks, settle } from '@/core/requests/settle';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';

import { ENDPOINTS } from './endpoints';
import { EventsList } from './eventsListSlice';
import { appointments, takenAppointments } from './replies';
import { storeNow, storeSoon } from './storeLists';
import type { Appointment, RecordLists } from './types';

/** What is asked for at once: the first brings today's appointment as well. */
export const listKinds = ['future', 'pending', 'denied'] as const;
export type ListKind = (typeof listKinds)[number];

/** Fetches one of a patient record's lists, with the record's own credential. */
export async function fetchList(record: TokenObject, kind: ListKind): Promise<RecordLists> {
  const request = _get(ENDPOINTS[kind], record);
  if (kind !== 'future') return { [kind]: await request.then(readAs(appointments)) };
  const { now, future } = await request.then(readAs(takenAppointments));
  return { now, future };
}

/** 0 leaves a list out; what is known of it stays. */
type Wanted = { reqFuture?: 0 | 1; reqPending?: 0 | 1; reqDenied?: 0 | 1 };

/** Fetches a patient record's appointments and requests into the store: all that was asked for, or nothing. */
export function getTokenAppointments(
  record: TokenObject | undefined,
  { reqFuture = 1, reqPending = 1, reqDenied = 1, ...callbacks }: Wanted & Callbacks<RecordLists> = {},
): void {
  const wanted = { future: reqFuture, pending: reqPending, denied: reqDenied };
  const kinds = listKinds.filter((kind) => wanted[kind]);
  settle(reported('MORE_DETAILS', fetchLists(record, kinds)), callbacks);
}

export async function fetchLists(record: TokenObject | undefined, kinds: readonly ListKind[]): Promise<RecordLists> {
  if (!record?.token) return Promise.reject();
  const replies = await Promise.all(kinds.map((kind) => fetchList(record, kind)));
  const lists: RecordLists = Object.assign({}, ...replies);
  storeSoon(record.token, lists);
  storeNow();
  return lists;
}

/** Fetches what the account has asked for as a new patient into the store. */
export const getAppointmentRequests = (callbacks?: Callbacks<Appointment[]>): void =>
  settle(fetchNewRequests(), callbacks);

export async function fetchNewRequests(): Promise<Appointment[]> {
  if (!GetAccessToken()) return Promise.reject();
  const requests = await reported('GET_NEW_REQUESTS', _get(ENDPOINTS.newRequests).then(readAs(appointments)));
  store.dispatch(EventsList.updateNewAppointmentRequests(requests));
  return requests;
}
