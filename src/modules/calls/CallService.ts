import { getTimestamp } from '@/core/dates/instants';
import { utc_isOverXSeconds } from '@/core/dates/staleness';
import { type CallRecord, hasPendingOrActiveCall } from '@/core/navigation/callRecord';
import type { QueuedRoute } from '@/core/navigation/queueEntry';
import { retryWithTimeout } from '@/core/reading/retry';
import { GetAccessToken } from '@/core/requests/account';
import { TabScreenNames, tabsFlowName } from '@/core/screenNames';
import { showMessage } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { findRecord } from '@/modules/accounts/details';

import { isBeingJoined, letRing, noteAnswer, storedCall } from './ringing';
import { getRunningSessions } from './service';
import { Call } from './slice';

/** So many milliseconds it may take until a call is on the list of those that run. */
const listingTime = 3000;

/**
 * Fetches the account's online consultations that are under way into the store. A call that wasn't heard rings now: the
 * doctor may have rung while the app was closed, cut off or in another call, or before the patient record was known. One
 * that is no longer among them is over, though the word of its end was lost.
 */
export async function fetchActiveSessions(): Promise<void> {
  if (!GetAccessToken()) return Promise.reject();
  const isListed = ({ rangAt = 0 }: CallRecord) => getTimestamp() - rangAt >= listingTime;
  const heard = store.getState().Call.calls.filter(isListed);
  const running = await getRunningSessions();
  const { activeSessionsList: former } = store.getState().Call;
  store.dispatch(Call.updateActiveSessionsList(running));
  for (const { token = '', channelid } of [...former, ...heard]) {
    const isOver = !running.some((session) => session.channelid === channelid);
    // One that is being joined ends by its own screen.
    if (isOver && !isBeingJoined(storedCall(token))) store.dispatch(Call.resetCall(token, channelid));
  }
  await Promise.all(running.map(ringOnceKnown));
}

/** The session may end while its patient record is looked for. */
async function ringOnceKnown(session: CallRecord): Promise<void> {
  await findRecord(session.token);
  const isOn = store.getState().Call.activeSessionsList.some(({ channelid }) => channelid === session.channelid);
  if (!isOn) return;
  if (session.call_confirm) noteAnswer(session);
  await letRing(session);
}

/** The same, unless the list is fresh. */
export async function getAllActiveSessions(): Promise<void> {
  if (utc_isOverXSeconds(store.getState().Call.sessionsListLastUpdated.all, 5)) await fetchActiveSessions();
}

/** For what tells of a call apart from the live connection, which may be cut, or not know the patient record yet. */
export const pollForCall = () => retryWithTimeout(fetchActiveSessions, 60_000);

/** After a press on a notification of a call, or on a link to it: where one can join it if it doesn't ring. */
export async function openCallFromLink({ token }: { token?: string }): Promise<QueuedRoute | undefined> {
  if (!GetAccessToken()) return;
  await fetchActiveSessions();
  const { calls, activeSessionsList } = store.getState().Call;
  const isOn = activeSessionsList.some((session) => session.token === token);
  if (!isOn) showMessage({ message: 'This call has ended.', fallbackToRoot: true });
  const isWaiting = isOn && !hasPendingOrActiveCall(calls);
  return isWaiting ? { name: tabsFlowName, params: { screen: TabScreenNames.Home } } : undefined;
}
