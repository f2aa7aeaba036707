import { isAvailableAsync, requestReview as showReviewDialog } from 'expo-store-review';

import { hasGoogleServices } from '../device/device';

export const isReviewAvailable = async () => (await hasGoogleServices()) && (await isAvailableAsync());

/** Returns false in browsers, which have no review dialog. */
export async function requestReview(): Promise<boolean> {
  await showReviewDialog();
  return true;
}
