/*
 * Stores appointments by token in four buckets, together with the time of each token's last
 * update. A single action can write several buckets of one token at once.
 */
import { type ActionsOf, reducerOf } from '@/core/store/reducerOf';

export type EventsListState = {
  now: Record<string, unknown>;
  future: Record<string, unknown>;
  pending: Record<string, unknown>;
  denied: Record<string, unknown>;
  newRequests: unknown[];
  newRequestsData: Record<string, unknown>;
  blockedDays: Record<string, unknown>;
  lastUpdated: Record<string, unknown>;
  requirements: Record<string, unknown>;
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
  requirements: {},
};

type Buckets = Partial<Pick<EventsListState, 'now' | 'future' | 'pending' | 'denied'>>;

export const EventsList = {
  // The default time is computed for each call, and a caller can pass another one.
  addToAll2: (token: string, data: Buckets, lastUpdated = new Date().toISOString()) =>
    ({ type: 'appointments/append_toAll', token, data, lastUpdated }) as const,
};

export const eventsListReducer = reducerOf<EventsListState, ActionsOf<typeof EventsList>>(initialState, {
  'appointments/append_toAll': (state, { token, data, lastUpdated }) => {
    // A bucket that is missing from `data` keeps its value, but an empty one is written. With
    // `now` and an empty `denied`, both are stored, while `future` and `pending` stay unchanged.
    const buckets = (['now', 'future', 'pending', 'denied'] as const).filter((name) => name in data);
    // Within a bucket, the token's earlier value is replaced, and other tokens are kept.
    return {
      ...state,
      ...Object.fromEntries(buckets.map((name) => [name, { ...state[name], [token]: data[name] }])),
      lastUpdated: { ...state.lastUpdated, [token]: lastUpdated },
    };
  },
});
