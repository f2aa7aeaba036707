import { combineReducers } from 'redux';

import type { Action } from './createReducer';
import { clearFetchedData, removeFetchedData } from './fetchedData';
import { savedSliceReducers, transientSliceReducers } from './slices';

const combinedReducer = combineReducers({ ...savedSliceReducers, ...transientSliceReducers });

export type RootState = ReturnType<typeof combinedReducer>;

const storeResetTypes = new Set(['system/reset', 'debug__reset', 'account/LOGOUT']);

export const isReset = ({ type }: Action) => storeResetTypes.has(type);

/**
 * Whether the patient has signed out or the session has expired. The action has no status if the account was deleted,
 * or if the patient signed out in another browser tab.
 */
const isSignOut = (action: Action & { status?: string }) => action.type === 'account/LOGOUT' && !!action.status;

export function rootReducer(state: RootState | undefined, action: Action): RootState {
  if (state && action.type === clearFetchedData.type) {
    const initialState = combinedReducer(undefined, action);
    return removeFetchedData(state, initialState);
  }
  if (!isReset(action)) return combinedReducer(state, action);

  // After an order whose response was lost, many patients sign out and in again. Keep the unconfirmed requests (the
  // slice `Doubts`), so that they don't place the same order twice.
  const unconfirmedRequests = state?.Doubts;
  const keptSlices = unconfirmedRequests && isSignOut(action) ? { Doubts: unconfirmedRequests } : undefined;
  return combinedReducer(keptSlices, action);
}
