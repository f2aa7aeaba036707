import { hasPendingOrActiveCall } from '@/core/navigation/callRecord';
import { System } from '@/core/slices/system';
import type { RootState } from '@/core/store/rootReducer';
import { store } from '@/core/store/store';
import { toObjectEnum } from '@/core/values';
import { selectUpcomingAppointments } from '@/modules/appointments/groups/upcomingAppointments';
import { installedVersion } from '@/platform/device/device';
import { isReviewAvailable, requestReview } from '@/platform/releases/storeReview';

/** Why a store may refuse to ask for a review, and what there is to tell a patient who wanted it. */
const StoreReview_ErrorMessages = {
  ERROR_DEVICE_VERSION: "Your device doesn't support this feature. Consider updating for the latest features.",
  GOOGLE_SERVICES_NOT_AVAILABLE:
    "Google Play services are disabled. Please enable them at your device's apps settings.",
  ACTIVITY_DOESNT_EXIST: 'Unexpected error while fetching activity. Please try again.',
  SCENE_DOESNT_EXIST: 'Unexpected error while retrieving scene. Please try again.',
};

type ErrorName = keyof typeof StoreReview_ErrorMessages;
/** @vocabulary */
export const StoreReview_ErrorNames = toObjectEnum(Object.keys(StoreReview_ErrorMessages) as ErrorName[]);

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
  Object.keys(EventsList.now).some((token) => selectUpcomingAppointments(EventsList, token).today?.status === 'Queued');
