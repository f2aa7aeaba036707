import { type ActionsOf, reducerOf } from '@/core/store/reducerOf';

import { idGenerator } from './constants';
import type { Appointment, BlockOff, MoveRequest, RecordLists } from './types';

export type EventsListState = {
  /** By patient record. */
  now: Record<string, Appointment | undefined>;
  future: Record<string, Appointment[] | undefined>;
  pending: Record<string, Appointment[] | undefined>;
  denied: Record<string, Appointment[] | undefined>;
  /** What else is known of yesterday and later: the back end may have listed it before. */
  unlisted: Record<string, Appointment[] | undefined>;
  moveRequests: Record<string, MoveRequest[] | undefined>;
  /** What the account asked for as a new patient, in order; then the same and single ones by id. */
  newRequests: Appointment[];
  newRequestsData: Record<string, Appointment>;
  /** By doctor id. */
  blockedDays: Record<string, BlockOff[]>;
  /** When a record's lists came in, by token, and a doctor's blocked days, in milliseconds by `idGenerator`. */
  lastUpdated: Record<string, string | number>;
};

const initialState: EventsListState = {
  now: {},
  future: {},
  pending: {},
  denied: {},
  unlisted: {},
  moveRequests: {},
  newRequests: [],
  newRequestsData: {},
  blockedDays: {},
  lastUpdated: {},
};

const addToAll2 = (token: string, data: RecordLists, lastUpdated = new Date().toISOString()) =>
  ({ type: 'appointments/append_toAll', token, data, lastUpdated }) as const;

export const EventsList = {
  /** Takes over the lists of one patient record that are named; one without a value is emptied. */
  addToAll2,
  /** The same of all four. @unused */
  addToAll: (
    token: string,
    now?: Appointment,
    future?: Appointment[],
    pending?: Appointment[],
    denied?: Appointment[],
  ) => addToAll2(token, { now, future, pending, denied }),
  /** The same of many records, by token. */
  multipleToken__addToAll: (payload: Record<string, RecordLists>) =>
    ({ type: 'appointments/append_toAll_multiple', payload }) as const,
  updateNewAppointmentRequests: (payload: Appointment[]) =>
    ({ type: 'appointments/update_new_appointmentRequests', payload }) as const,
  updateNewRequestAppointmentData: (payload: Appointment) =>
    ({ type: 'appointments/UPDATE__NewRequestAppointmentData', payload }) as const,
  addBlockedDays: (payload: Record<string, BlockOff[]>) =>
    ({ type: 'appointments/ADD_BLOCKED_DAYS', payload, lastUpdated: Date.now() }) as const,
};

export const eventsListReducer = reducerOf<EventsListState, ActionsOf<typeof EventsList>>(initialState, {
  'appointments/append_toAll': (state, { token, data, lastUpdated }) => ({
    ...withRecords(state, { [token]: data }),
    lastUpdated: { ...state.lastUpdated, [token]: lastUpdated },
  }),
  'appointments/append_toAll_multiple': (state, { payload }) => withRecords(state, payload),
  'appointments/update_new_appointmentRequests': (state, { payload }) => ({
    ...state,
    newRequests: payload,
    newRequestsData: Object.fromEntries(payload.map((request) => [idOf(request), request])),
  }),
  'appointments/UPDATE__NewRequestAppointmentData': (state, { payload }) => ({
    ...state,
    newRequestsData: { ...state.newRequestsData, [idOf(payload)]: payload },
  }),
  'appointments/ADD_BLOCKED_DAYS': (state, { payload, lastUpdated }) => ({
    ...state,
    blockedDays: { ...state.blockedDays, ...payload },
    lastUpdated: {
      ...state.lastUpdated,
      ...Object.fromEntries(Object.keys(payload).map((id) => [idGenerator.blockedAppointments(id), lastUpdated])),
    },
  }),
});

/** By what the back end is asked for a visit. One that the clinic has entered by itself comes of no request. */
export const requestIdOf = ({ requestid, requesttoken }: Appointment) => requestid || requesttoken || '';

/** What tells visits apart, where that is one text. */
export const idOf = (visit: Appointment) => requestIdOf(visit) || visit.pqeid || '';

/** By itself a visit may come with the id of its request, and in the lists without it. */
export function isSameVisit(one: Appointment, other: Appointment): boolean {
  const requests = [one, other].map(requestIdOf);
  const [id, otherId] = requests.every(Boolean) ? requests : [one.pqeid, other.pqeid];
  return one === other || (!!id && id === otherId);
}

const withRecords = (state: EventsListState, payload: Record<string, RecordLists>): EventsListState => ({
  ...state,
  now: withLists(state.now, payload, 'now'),
  future: withLists(state.future, payload, 'future'),
  pending: withLists(state.pending, payload, 'pending'),
  denied: withLists(state.denied, payload, 'denied'),
  unlisted: withLists(state.unlisted, payload, 'unlisted'),
  moveRequests: withLists(state.moveRequests, payload, 'moveRequests'),
});

function withLists<Kind extends keyof RecordLists>(
  known: Record<string, RecordLists[Kind]>,
  payload: Record<string, RecordLists>,
  kind: Kind,
) {
  const fresh = Object.entries(payload).filter(([, lists]) => kind in lists);
  return fresh.length
    ? { ...known, ...Object.fromEntries(fresh.map(([token, lists]) => [token, lists[kind]])) }
    : known;
}
