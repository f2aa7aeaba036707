import { GetAccessToken } from '@/core/requests/account';
import { readAs } from '@/core/requests/readAs';
import { reported } from '@/core/requests/reported';
import { _get } from '@/core/requests/requests';
import { type Callbacks, settle } from '@/core/requests/settle';
import { id, instant, listOf, optional, recordOf, text } from '@/core/requests/shapes';
import { store } from '@/core/store/store';

import { ENDPOINTS } from './endpoints';
import { Call } from './slice';

const sessions = listOf(
  recordOf({
    token: optional(id),
    channelid: optional(id),
    call_start: optional(instant),
    call_confirm: optional(text),
    start_date: optional(instant),
    end_date: optional(text),
  }),
);

/** Fetches the account's online consultations that are under way into the store. */
export function getAllActiveSessions(callbacks?: Callbacks): void {
  const fetch = async () => {
    if (!GetAccessToken()) return Promise.reject();
    const found = await _get(ENDPOINTS.activeSessions).then(readAs(sessions));
    store.dispatch(Call.updateActiveSessionsList(found));
  };
  settle(reported('GET_ALL_ACTIVE_SESSIONS', fetch()), callbacks);
}
