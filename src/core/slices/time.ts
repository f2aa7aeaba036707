import { type ActionsOf, createReducer } from '@/core/store/createReducer';

export type TimeState = {
  /** The server's time as it sent it; none after a failed question. */
  now?: string | null;
  /** How far the server's clock is ahead of the phone's. */
  delta?: number | null;
  /** What `getClockLead` gave then; none once the phone's clock may have been set. */
  lead?: number | null;
};

export const Time = {
  updateServerTime: (data?: TimeState) => ({ type: 'time/UPDATE_SERVER_TIME', data }) as const,
};

export const timeReducer = createReducer<TimeState, ActionsOf<typeof Time>>(
  {},
  {
    'time/UPDATE_SERVER_TIME': (state, { data }) => (data ? { ...state, ...data } : state),
  },
);
