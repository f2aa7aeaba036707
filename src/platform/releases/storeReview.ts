/** Always false, because a browser has no app store. */
export const isReviewAvailable = () => Promise.resolve(false);

/** Does nothing and returns false. On a phone, this opens the store's review dialog. */
export const requestReview = () => Promise.resolve(false);
