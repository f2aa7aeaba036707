/** Ends the ringing of an incoming call. There is none to end until the app takes calls. */
export const stopRingtone = (): void => {};
