/** A browser has no store that could ask for a review. */
export const isReviewAvailable = () => Promise.resolve(false);

/** Shows the store's own review sheet; true when that went through. */
export const requestReview = () => Promise.resolve(false);
