/** Always false, because a browser has no app store. */
export const isReviewAvailable = () => Promise.resolve(false);

/** Returns false, because a browser has no review dialog. */
export const requestReview = () => Promise.resolve(false);
