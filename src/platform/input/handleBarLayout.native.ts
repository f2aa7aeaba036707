/** Does nothing, because phones scroll a focused field into view. */
export const handleBarLayout = (_event: unknown): void => {};
