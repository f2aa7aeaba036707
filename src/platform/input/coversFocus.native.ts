/** Does nothing, because phones scroll a focused field into view. */
export const coversFocus = (_event: unknown): void => {};
