import { utc_isOverXSeconds } from '@/core/dates/staleness';
import { GetAccessToken } from '@/core/requests/account';
import { readAs } from '@/core/requests/readAs';
import { reported } from '@/core/requests/reported';
import { _get } from '@/core/requests/requests';
import { type Callbacks, settle } from '@/core/requests/settle';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';

import { ENDPOINTS } from './endpoints';
import { type SessionRecord, sessions } from './replies';
import { Call } from './slice';

/** Fetches the account's online consultations that are under way into the store; a fresh list only with `override`. */
export function getAllActiveSessions({
  override = false,
  ...callbacks
}: Callbacks & { override?: boolean } = {}): void {
  const fetch = async () => {
    if (!GetAccessToken()) return Promise.reject();
    if (!override && !utc_isOverXSeconds(store.getState().Call.sessionsListLastUpdated.all, 5)) return;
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
