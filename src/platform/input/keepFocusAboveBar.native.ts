/** Does nothing, because phones scroll a focused field into view. */
export const keepFocusAboveBar = (_event: unknown): void => {};
