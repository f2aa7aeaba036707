import { reducerOf } from '@/core/store/reducerOf';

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

export const EventsList = {};

export const eventsListReducer = reducerOf<EventsListState, never>(initialState, {});
