/** A phone brings a field into sight by itself. */
export const coversFocus = (_event: unknown): void => {};
