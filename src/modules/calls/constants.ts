/** Stands for the patient record in a test call. */
export const DEFAULT_TEST_MODE_CHANNEL = 'TEST_TOKEN';

/** Who is who in a call. */
export const doctorID = '100';
export const patientID = '200';

export const DirectionSources = {
  ActiveSessionBanner: 'ActiveSessionBanner',
  SessionBubble: 'SessionBubble',
  CallRingScreen: 'CallRingScreen',
} as const;

/** From these, a route's parameters are the session's own record. */
export const SourceFromParams: unknown[] = [DirectionSources.ActiveSessionBanner, DirectionSources.CallRingScreen];
