import { type ActionsOf, createReducer } from '@/core/store/createReducer';

export type TimeState = {
  /** The server's time in its last response. `null` after a failed request. */
  now?: string | null;
  /** How far the server's clock is ahead of the phone's clock, in milliseconds. */
  delta?: number | null;
  /**
   * The result of `getAppStartTime` when `delta` was calculated. `null` if the patient may have changed the phone's
   * clock since then.
   */
  appStartTime?: number | null;
};

export const Time = {
  updateServerTime: (data?: TimeState) => ({ type: 'time/UPDATE_SERVER_TIME', data }) as const,
};

const initialState: TimeState = {};

export const timeReducer = createReducer<TimeState, ActionsOf<typeof Time>>(initialState, {
  'time/UPDATE_SERVER_TIME': (state, { data }) => (data ? { ...state, ...data } : state),
});
