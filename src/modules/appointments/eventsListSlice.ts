import { type ActionsOf, reducerOf } from '@/core/store/reducerOf';

import type { Appointment, BlockOff, RecordLists } from './types';

export type EventsListState = {
  /** By patient record. */
  now: Record<string, Appointment | undefined>;
  future: Record<string, Appointment[] | undefined>;
  pending: Record<string, Appointment[] | undefined>;
  denied: Record<string, Appointment[] | undefined>;
  /** What the account asked for as a new patient, in order; then the same and single ones by id. */
  newRequests: Appointment[];
  newRequestsData: Record<string, Appointment>;
  /** By doctor id. */
  blockedDays: Record<string, BlockOff[]>;
  /** When the blocked days came in, in milliseconds, by `blockedDatesOf`. */
  lastUpdated: Record<string, number>;
};

const initialState: EventsListState = {
  now: {},
  future: {},
  pending: {},
  denied: {},
  newRequests: [],
  newRequestsData: {},
  blockedDays: {},
  lastUpdated: {},
};

export const blockedDatesOf = (doctorId: string) => `blockedDates__${doctorId}`;

export const EventsList = {
  /** Takes over the lists that are named, by patient record; one without a value is emptied. */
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
  'appointments/append_toAll_multiple': (state, { payload }) => ({
    ...state,
    now: withLists(state.now, payload, 'now'),
    future: withLists(state.future, payload, 'future'),
    pending: withLists(state.pending, payload, 'pending'),
    denied: withLists(state.denied, payload, 'denied'),
  }),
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
      ...Object.fromEntries(Object.keys(payload).map((id) => [blockedDatesOf(id), lastUpdated])),
    },
  }),
});

export const idOf = ({ requestid, requesttoken }: Appointment) => requestid || requesttoken || '';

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
