import { isAvailableAsync, requestReview as showReviewDialog } from 'expo-store-review';

import { hasGoogleServices } from '../device/device';

export const isReviewAvailable = async () => (await hasGoogleServices()) && (await isAvailableAsync());

/** Returns true, because phones have a review dialog. The browser's version of this function returns false. */
export async function requestReview(): Promise<boolean> {
  await showReviewDialog();
  return true;
}
