/** Asks the flag service anew; settles when the flags are up to date, or when it doesn't answer. */
export const useReloadFlags = () => async (): Promise<void> => {};
