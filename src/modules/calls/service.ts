import { toInstant } from '@/core/dates/instants';
import type { CallRecord } from '@/core/navigation/callRecord';
import { GetAccessToken } from '@/core/requests/account';
import { convertToParams } from '@/core/requests/path';
import { readAs } from '@/core/requests/readAs';
import { reported } from '@/core/requests/reported';
import { _get } from '@/core/requests/requests';
import { type Callbacks, settle } from '@/core/requests/settle';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';

import { ENDPOINTS } from './endpoints';
import { callEvent } from './events';
import { type SessionRecord, sessions } from './replies';
import { Call } from './slice';

/** The session that runs for a patient record; without a `channelid` there is none. */
export function verifyCall(record: TokenObject): Promise<CallRecord> {
  const address = ENDPOINTS.activeSession + convertToParams({ t: Date.now() });
  return reported('SessionService/GET_ACTIVE_SESSION', _get(address, record, {}, false).then(readAs(callEvent)));
}

/** A time to come means that the phone's clock was set back. */
function isFresh(fetchedAt = ''): boolean {
  const age = toInstant().diff(toInstant(fetchedAt));
  return Boolean(fetchedAt) && age >= 0 && age < 5000;
}

/** Fetches the account's online consultations that are under way into the store; a fresh list only with `override`. */
export function getAllActiveSessions({
  override = false,
  ...callbacks
}: Callbacks & { override?: boolean } = {}): void {
  const fetch = async () => {
    if (!GetAccessToken()) return Promise.reject();
    if (!override && isFresh(store.getState().Call.sessionsListLastUpdated.all)) return;
    const found = await _get(ENDPOINTS.activeSessions).then(readAs(sessions));
    store.dispatch(Call.updateActiveSessionsList(found));
  };
  settle(reported('GET_ALL_ACTIVE_SESSIONS', fetch()), callbacks);
}

/** Fetches all online consultations of a patient record into the store, the newest first. */
export function getAllSessions(record: TokenObject, callbacks?: Callbacks<SessionRecord[]>): void {
  const fetch = async () => {
    const found = (await _get(ENDPOINTS.allSessions, record).then(readAs(sessions))).reverse();
    store.dispatch(Call.updateSessionList(record.token, found));
    return found;
  };
  settle(reported('GET_ALL_SESSIONS', fetch()), callbacks);
}
