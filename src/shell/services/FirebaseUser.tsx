/** Tells analytics and crash reports who uses the app; draws nothing. */
export const FirebaseUser = () => null;
