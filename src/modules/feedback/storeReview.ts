import { hasPendingOrActiveCall } from '@/core/navigation/callRecord';
import { System } from '@/core/slices/system';
import type { RootState } from '@/core/store/rootReducer';
import { store } from '@/core/store/store';
import { toObjectEnum } from '@/core/values';
import { selectUpcomingAppointments } from '@/modules/appointments/groups/upcomingAppointments';
import { installedVersion } from '@/platform/device/device';
import { isReviewAvailable, requestReview } from '@/platform/releases/storeReview';

/** Errors with which the app store can reject a review request, and their texts for the patient. */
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
 * Asks the patient to review the app in the app store, once for each version of the app. Call this after a good
 * experience. Does nothing during a call, or while the patient is in a doctor's queue.
 */
export async function shouldPromptStoreReview(): Promise<void> {
  const state = store.getState();
  const hasAskedBefore = state.System.storeReview[installedVersion];
  const isPatientBusy = hasPendingOrActiveCall(state.Call.calls) || isInQueue(state);
  if (hasAskedBefore || isPatientBusy) return;
  try {
    const hasShownRequest = (await isReviewAvailable()) && (await requestReview());
    if (!hasShownRequest) return;
  } catch {
    // Don't show an error, because the patient hasn't asked to review the app.
    return;
  }
  store.dispatch(System.setIsReviewPrompted({ [installedVersion]: true }));
}

function isInQueue({ EventsList }: RootState): boolean {
  const tokens = Object.keys(EventsList.now);
  const todaysAppointments = tokens.map((token) => selectUpcomingAppointments(EventsList, token).todaysAppointment);
  return todaysAppointments.some((appointment) => appointment?.status === 'Queued');
}
