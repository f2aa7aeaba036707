import { isAvailableAsync, requestReview as showReviewSheet } from 'expo-store-review';

import { hasGoogleServices } from '../device/device';

export const isReviewAvailable = async () => (await hasGoogleServices()) && (await isAvailableAsync());

/** Shows the store's own review sheet; true when that went through. */
export async function requestReview(): Promise<boolean> {
  await showReviewSheet();
  return true;
}
