import { toISOString } from '@/core/dates/instants';
import type { CallRecord } from '@/core/navigation/callRecord';
import { createReadGuard } from '@/core/reading/createReadGuard';
import { forEachConcurrent } from '@/core/reading/forEachConcurrent';
import { parseResponse, withCrashReport } from '@/core/requests/parseResponse';
import { convertToParams } from '@/core/requests/path';
import { _get } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';

import { ENDPOINTS } from './endpoints';
import { callEventSchema } from './events';
import { type SessionRecord, session, sessions, videoCredential } from './schemas';
import { Call } from './slice';

/** The session that runs for a patient record; without a `channelid` there is none. */
export function verifyCall(record: TokenObject): Promise<CallRecord> {
  const address = ENDPOINTS.activeSession + convertToParams({ t: Date.now() });
  return parseResponse('SessionService/GET_ACTIVE_SESSION', _get(address, record, {}, false), callEventSchema);
}

const askAsSession = (endpoint: string, sessionToken: string) =>
  _get(
    endpoint + convertToParams({ t: Date.now() }),
    undefined,
    { headers: { Authorization: `Session ${sessionToken}` } },
    false,
  );

/** @unused */
export const getSessionDetails = (sessionToken: string) =>
  parseResponse('SessionService/GET_SESSIONDETAILS', askAsSession(ENDPOINTS.sessionDetails, sessionToken), session);

/** @unused */
export const getPatientRTCToken = (sessionToken: string) =>
  parseResponse(
    'SessionService/GET_PATIENTRTCTOKEN',
    askAsSession(ENDPOINTS.patientRTCToken, sessionToken),
    videoCredential,
  );

/** These requests go side by side: a call would ring later if each new look began anew. */
const running = createReadGuard({ latestWins: true });

/** The account's online consultations that are under way. */
export function getRunningSessions(): Promise<SessionRecord[]> {
  const ask = () => _get(ENDPOINTS.activeSessions, undefined, {}, false).then(parseAs(sessions));
  return withCrashReport('GET_ALL_ACTIVE_SESSIONS', running.read(ask));
}

/** What was asked for before may still name the session. */
export const noteSessionEnd = running.invalidate;

async function sessionsOf(record: TokenObject): Promise<SessionRecord[]> {
  return (await parseResponse('GET_ALL_SESSIONS', _get(ENDPOINTS.allSessions, record), sessions)).reverse();
}

/** Fetches all online consultations of a patient record into the store, the newest first. */
export async function getAllSessions(record: TokenObject): Promise<void> {
  store.dispatch(Call.updateSessionList(record.token, await sessionsOf(record)));
}

/** Stores those of several records in one step. A record whose list doesn't come keeps the one it had. @unused */
export async function getAllSessionsBatched(records: TokenObject[]): Promise<void> {
  const now = toISOString();
  const found: Record<string, SessionRecord[]> = {};
  await forEachConcurrent(records, async (record) => {
    found[record.token] = await sessionsOf(record);
  });
  const times = Object.keys(found).map((token) => [token, now]);
  if (times.length) store.dispatch(Call.updateSessionListMultiple(found, Object.fromEntries(times)));
}
