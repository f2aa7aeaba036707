import { toISOString } from '@/core/dates/instants';
import type { CallRecord } from '@/core/navigation/callRecord';
import { createFreshFetcher } from '@/core/reading/createFreshFetcher';
import { forEachConcurrent } from '@/core/reading/forEachConcurrent';
import { parseResponse, withCrashReport } from '@/core/requests/parseResponse';
import { convertToParams } from '@/core/requests/path';
import { _get } from '@/core/requests/requests';
import type { RequestOptions } from '@/core/requests/send';
import { parseAs } from '@/core/schemas/parseAs';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';

import { ENDPOINTS } from './endpoints';
import { callEventSchema } from './events';
import { type SessionRecord, session, sessions, videoCredentialResponseSchema } from './schemas';
import { Call } from './slice';

/** Unlike `_get`, doesn't cancel a previous request for the same URL. */
function getWithoutCancelling(url: string, patientRecord?: TokenObject, options?: RequestOptions) {
  const cancelDuplicates = false;
  return _get(url, patientRecord, options, cancelDuplicates);
}

/** Makes the URL unique, so that an HTTP cache can't return an old response. */
const addTimestamp = (url: string) => url + convertToParams({ t: Date.now() });

/** Fetches the active session of a patient record. If there is none, the result has no `channelid`. */
export function verifyCall(patientRecord: TokenObject): Promise<CallRecord> {
  const request = getWithoutCancelling(addTimestamp(ENDPOINTS.activeSession), patientRecord);
  return parseResponse('SessionService/GET_ACTIVE_SESSION', request, callEventSchema);
}

function getWithSessionToken(endpoint: string, sessionToken: string) {
  const headers = { Authorization: `Session ${sessionToken}` };
  return getWithoutCancelling(addTimestamp(endpoint), undefined, { headers });
}

/** @unused */
export function getSessionDetails(sessionToken: string) {
  const request = getWithSessionToken(ENDPOINTS.sessionDetails, sessionToken);
  return parseResponse('SessionService/GET_SESSIONDETAILS', request, session);
}

/** @unused */
export function getPatientRTCToken(sessionToken: string) {
  const request = getWithSessionToken(ENDPOINTS.patientRTCToken, sessionToken);
  return parseResponse('SessionService/GET_PATIENTRTCTOKEN', request, videoCredentialResponseSchema);
}

/** If a newer fetch finishes first, the older fetch starts again, so that its caller gets no outdated sessions. */
const activeSessionsFetcher = createFreshFetcher({ repeatsOlderFetches: true });

export function getActiveSessions(): Promise<SessionRecord[]> {
  // Calls ring when the response arrives, so a newer request must not cancel this one.
  const fetchSessions = () => getWithoutCancelling(ENDPOINTS.activeSessions).then(parseAs(sessions));
  return withCrashReport('GET_ALL_ACTIVE_SESSIONS', activeSessionsFetcher.fetchFresh(fetchSessions));
}

/** Repeats requests in flight, because their responses can contain a session that has just ended. */
export const invalidateActiveSessions = activeSessionsFetcher.repeatPendingFetches;

/** Returns the newest session first. */
async function fetchSessionsOfRecord(patientRecord: TokenObject): Promise<SessionRecord[]> {
  const request = _get(ENDPOINTS.allSessions, patientRecord);
  const oldestFirst = await parseResponse('GET_ALL_SESSIONS', request, sessions);
  return oldestFirst.reverse();
}

export async function getAllSessions(patientRecord: TokenObject): Promise<void> {
  const sessionList = await fetchSessionsOfRecord(patientRecord);
  store.dispatch(Call.updateSessionList(patientRecord.token, sessionList));
}

/** If the request for a record fails, the store keeps the previous sessions of that record. @unused */
export async function getAllSessionsBatched(patientRecords: TokenObject[]): Promise<void> {
  const fetchTime = toISOString();
  const sessionsByToken: Record<string, SessionRecord[]> = {};
  // `forEachConcurrent` ignores errors.
  await forEachConcurrent(patientRecords, async (patientRecord) => {
    sessionsByToken[patientRecord.token] = await fetchSessionsOfRecord(patientRecord);
  });
  const fetchedTokens = Object.keys(sessionsByToken);
  if (!fetchedTokens.length) return;
  const updateTimes = Object.fromEntries(fetchedTokens.map((token) => [token, fetchTime]));
  store.dispatch(Call.updateSessionListMultiple(sessionsByToken, updateTimes));
}
