import { installedVersion } from '@/platform/device';
import { isReviewAvailable, requestReview } from '@/platform/storeReview';

import { hasPendingOrActiveCall } from './navigation/callRecord';
import { System } from './slices/system';
import type { RootState } from './store/rootReducer';
import { store } from './store/store';

/**
 * For a happy moment: asks for a review in the app's store, once for each version,
 * and never while there is a call or the patient waits in a doctor's queue.
 */
export async function shouldPromptStoreReview(): Promise<void> {
  const state = store.getState();
  if (state.System.storeReview[installedVersion] || hasPendingOrActiveCall(state.Call.calls) || isQueued(state)) return;
  try {
    if (!(await isReviewAvailable()) || !(await requestReview())) return;
  } catch {
    // The patient didn't ask for this, so there is nobody to tell.
    return;
  }
  store.dispatch(System.setIsReviewPrompted({ [installedVersion]: true }));
}

const isQueued = ({ EventsList }: RootState) =>
  Object.values(EventsList.now).some((appointment) => appointment?.status === 'Queued');
