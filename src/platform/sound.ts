/** Ends the ringing of an incoming call. */
export const stopRingtone = () => {};
