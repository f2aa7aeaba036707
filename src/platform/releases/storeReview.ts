/** Always false, because a browser has no app store. */
export const isReviewAvailable = () => Promise.resolve(false);

/** Opens the store's review dialog. Returns whether the dialog was shown. */
export const requestReview = () => Promise.resolve(false);
