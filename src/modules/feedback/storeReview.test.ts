/*
 * Checks when the app asks for a store review and when it remembers having asked. A row of the
 * table puts the real store into a state, replaces the two platform functions with mocks, and then
 * compares the number of requests with the saved version. If the version was saved, a second call
 * must not ask again.
 */
import { System } from '@/core/slices/system';
import type { Action } from '@/core/store/createReducer';
import { store } from '@/core/store/store';
import { EventsList } from '@/modules/appointments/eventsListSlice';
import { Call } from '@/modules/calls/slice';
import { installedVersion } from '@/platform/device/device';
import { isReviewAvailable, requestReview } from '@/platform/releases/storeReview';

import { shouldPromptStoreReview } from './storeReview';

jest.mock('@/platform/releases/storeReview', () => ({ isReviewAvailable: jest.fn(), requestReview: jest.fn() }));

/**
 * Puts one appointment in the `now` group of token A, the group whose tokens the queue check goes
 * through.
 */
const addAppointmentToday = (status: 'Queued' | 'Complete') =>
  EventsList.multipleToken__addToAll({ A: { now: { status } } });
const addRingingCall = () => Call.incomingCall({ token: 'A', _STATUS: 'ringing' });
const acceptRequest = async () => true;
const declineRequest = async () => false;
const failRequest = () => Promise.reject(new Error('no store'));

// The columns are the name, the action that prepares the store, whether a store is available, its
// response, the expected number of requests, and whether the version is saved.
it.each<[string, Action | undefined, boolean, () => Promise<boolean>, number, boolean]>([
  ['asks only once for a version', undefined, true, acceptRequest, 1, true],
  ['asks again later if the store did not show the request', undefined, true, declineRequest, 1, false],
  ['ignores an error of the store', undefined, true, failRequest, 1, false],
  ['does not ask if there is no store', undefined, false, acceptRequest, 0, false],
  ['does not ask during a call', addRingingCall(), true, acceptRequest, 0, false],
  ['does not ask a patient in the queue', addAppointmentToday('Queued'), true, acceptRequest, 0, false],
  ['asks after a completed appointment', addAppointmentToday('Complete'), true, acceptRequest, 1, true],
])('%s', async (_, initialAction, isStoreAvailable, handleRequest, requestCount, isSaved) => {
  store.dispatch(System.SystemReset());
  if (initialAction) store.dispatch(initialAction);
  jest.mocked(isReviewAvailable).mockResolvedValue(isStoreAvailable);
  // The reset clears the calls of the previous row, so the counts below belong to this row alone.
  jest.mocked(requestReview).mockReset().mockImplementation(handleRequest);

  await shouldPromptStoreReview();
  expect(requestReview).toHaveBeenCalledTimes(requestCount);
  expect(store.getState().System.storeReview).toEqual(isSaved ? { [installedVersion]: true } : {});

  if (!isSaved) return;
  await shouldPromptStoreReview();
  expect(requestReview).toHaveBeenCalledTimes(1);
});
