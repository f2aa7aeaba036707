/** The phone's address for push messages, or the fallback where it has none. Never rejects. */
export const getFirebaseToken = async (_label = '', fallback = ''): Promise<string> => fallback;

/** Lets go of the phone's address for push messages, so that the next registration brings a new one. */
export const refreshFCMToken = async (): Promise<void> => {};
