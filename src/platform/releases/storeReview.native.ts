import { isAvailableAsync, requestReview as showReviewDialog } from 'expo-store-review';

import { hasGoogleServices } from '../device/device';

export const isReviewAvailable = async () => (await hasGoogleServices()) && (await isAvailableAsync());

/** Opens the store's review dialog. The browser's version of this function returns false. */
export async function requestReview(): Promise<boolean> {
  await showReviewDialog();
  return true;
}
