/** Replaces the token of a patient record in a test call. */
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

/** From these places, the screen of a call gets the whole session as route params, including its `end_date`. */
export const SourceFromParams: unknown[] = [DirectionSources.ActiveSessionBanner, DirectionSources.CallRingScreen];
