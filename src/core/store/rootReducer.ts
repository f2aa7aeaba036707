import { combineReducers } from 'redux';

import { forgetFetched, withoutFetched } from './fetched';
import type { Action } from './reducerOf';
import { passingSlices, savedSlices } from './slices';

const everySlice = combineReducers({ ...savedSlices, ...passingSlices });

export type RootState = ReturnType<typeof everySlice>;

const resets = new Set(['system/reset', 'debug__reset', 'account/LOGOUT']);

export const isReset = ({ type }: Action) => resets.has(type);

/** The whole state after an action. A reset begins from nothing, and each slice may still answer it. */
export function rootReducer(state: RootState | undefined, action: Action): RootState {
  if (state && action.type === forgetFetched.type) return withoutFetched(state, everySlice(undefined, action));
  return everySlice(isReset(action) ? undefined : state, action);
}
