import { System } from '@/core/slices/system';
import type { Action } from '@/core/store/createReducer';
import { store } from '@/core/store/store';
import { EventsList } from '@/modules/appointments/eventsListSlice';
import { Call } from '@/modules/calls/slice';
import { installedVersion } from '@/platform/device/device';
import { isReviewAvailable, requestReview } from '@/platform/releases/storeReview';

import { shouldPromptStoreReview } from './storeReview';

jest.mock('@/platform/releases/storeReview', () => ({ isReviewAvailable: jest.fn(), requestReview: jest.fn() }));

const visitToday = (status: 'Queued' | 'Complete') => EventsList.multipleToken__addToAll({ A: { now: { status } } });

it.each<[string, Action | undefined, boolean, () => Promise<boolean>, number, boolean]>([
  ['asks once and remembers it', undefined, true, async () => true, 1, true],
  ['remembers nothing when the store declined', undefined, true, async () => false, 1, false],
  ['keeps a failure to itself', undefined, true, () => Promise.reject(new Error('no store')), 1, false],
  ['needs a store', undefined, false, async () => true, 0, false],
  ['never asks during a call', Call.incomingCall({ token: 'A', _STATUS: 'ringing' }), true, async () => true, 0, false],
  ['never asks a patient in the queue', visitToday('Queued'), true, async () => true, 0, false],
  ['asks on a day with a past visit', visitToday('Complete'), true, async () => true, 1, true],
])('%s', async (_, before, available, request, asked, remembered) => {
  store.dispatch(System.SystemReset());
  if (before) store.dispatch(before);
  jest.mocked(isReviewAvailable).mockResolvedValue(available);
  jest.mocked(requestReview).mockReset().mockImplementation(request);

  await shouldPromptStoreReview();
  expect(requestReview).toHaveBeenCalledTimes(asked);
  expect(store.getState().System.storeReview).toEqual(remembered ? { [installedVersion]: true } : {});

  if (!remembered) return;
  await shouldPromptStoreReview();
  expect(requestReview).toHaveBeenCalledTimes(1);
});
