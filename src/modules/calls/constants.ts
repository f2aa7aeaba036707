/** The token of the patient record in a test call. It doesn't belong to a real record. */
export const DEFAULT_TEST_MODE_CHANNEL = 'TEST_TOKEN';

/** In a call, these user ids stand for the roles of doctor and patient, not for accounts. */
export const doctorID = '100';
export const patientID = '200';

/** The places in the app where the patient can open the screen of a call. */
export const DirectionSources = {
  ActiveSessionBanner: 'ActiveSessionBanner',
  SessionBubble: 'SessionBubble',
  CallRingScreen: 'CallRingScreen',
} as const;

/**
 * If the patient opens the call from one of these places, the route params contain all fields of the session. From
 * other places, they only contain the session's ids.
 */
export const SourceFromParams: unknown[] = [DirectionSources.ActiveSessionBanner, DirectionSources.CallRingScreen];
