import { getTimestamp } from '@/core/dates/instants';
import { utc_isOverXSeconds } from '@/core/dates/staleness';
import { type CallRecord, hasPendingOrActiveCall } from '@/core/navigation/callRecord';
import type { QueuedRoute } from '@/core/navigation/queuedRoute';
import { retryWithTimeout } from '@/core/reading/retry';
import { GetAccessToken } from '@/core/requests/account';
import { TabScreenNames, tabsFlowName } from '@/core/screenNames';
import { showMessage } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { getOrFetchRecord } from '@/modules/accounts/details';

import { findStoredCall, isBeingJoined, ringIfAllowed, stopAnsweredCall } from './ringing';
import { getActiveSessions } from './service';
import { Call } from './slice';

/** How long a new call can be missing from the back end's list of active sessions. */
const listingDelayMs = 3000;
/** `getAllActiveSessions` only fetches a list again if the list is older than this. */
const listValiditySeconds = 5;
const pollTimeoutMs = 60_000;

/**
 * Fetches the account's active sessions into the store. A session is one online consultation.
 *
 * The fetched list also contains calls that the socket has missed, for example because the app was closed, disconnected
 * or in another call, or because the account didn't have the patient record yet. Such a call can ring now. A stored
 * call that is missing from the list has ended, and is removed from the store.
 */
export async function refreshActiveSessions(): Promise<void> {
  // A rejection without a reason counts as an outage. Callers such as `pollForCall` therefore try again, until the
  // patient has signed in.
  if (!GetAccessToken()) return Promise.reject();
  // A new call may be missing from the response although it hasn't ended. So only check calls that were already older
  // before the request.
  const shouldBeListed = ({ rangAt = 0 }: CallRecord) => getTimestamp() - rangAt >= listingDelayMs;
  const expectedCalls = store.getState().Call.calls.filter(shouldBeListed);
  const activeSessions = await getActiveSessions();
  // Another refresh may have updated the stored list during the request, so read the list only now.
  const { activeSessionsList: previousSessions } = store.getState().Call;
  store.dispatch(Call.updateActiveSessionsList(activeSessions));
  for (const { token = '', channelid } of [...previousSessions, ...expectedCalls]) {
    const hasEnded = !activeSessions.some((session) => session.channelid === channelid);
    // If the patient is in the call, the call's screen handles the end.
    if (hasEnded && !isBeingJoined(findStoredCall(token))) store.dispatch(Call.resetCall(token, channelid));
  }
  await Promise.all(activeSessions.map(ringAfterRecordIsFound));
}

/** A call can only ring if the account has the patient record. A new record may have to be fetched first. */
async function ringAfterRecordIsFound(session: CallRecord): Promise<void> {
  await getOrFetchRecord(session.token);
  const { activeSessionsList } = store.getState().Call;
  const isStillActive = activeSessionsList.some(({ channelid }) => channelid === session.channelid);
  if (!isStillActive) return;
  // The patient may have answered the call on another phone.
  const isAnswered = Boolean(session.call_confirm);
  if (isAnswered) stopAnsweredCall(session);
  // An answered call only rings here if the doctor has rung again since the answer.
  await ringIfAllowed(session);
}

/** Fetches the account's active sessions into the store, unless they were fetched in the last seconds. */
export async function getAllActiveSessions(): Promise<void> {
  const { all: lastUpdated } = store.getState().Call.sessionsListLastUpdated;
  if (utc_isOverXSeconds(lastUpdated, listValiditySeconds)) await refreshActiveSessions();
}

/**
 * Call this when something other than the socket announces a call, such as a notification. The socket may be
 * disconnected, or the account may not have the patient record yet.
 */
export const pollForCall = () => retryWithTimeout(refreshActiveSessions, pollTimeoutMs);

/**
 * Handles a press on a notification or link for a call. If the call is active but can't ring again, returns the route
 * to Home, where the patient can join the call.
 */
export async function openCallFromLink({ token }: { token?: string }): Promise<QueuedRoute | undefined> {
  if (!GetAccessToken()) return;
  // If the call can still ring, this makes it ring, which opens its screen.
  await refreshActiveSessions();
  const { calls, activeSessionsList } = store.getState().Call;
  const isActive = activeSessionsList.some((session) => session.token === token);
  if (!isActive) {
    showMessage({ message: 'This call has ended.', fallbackToRoot: true });
    return;
  }
  // If the call is ringing or the patient has joined it, its screen is already open or is about to open.
  if (hasPendingOrActiveCall(calls)) return;
  return { name: tabsFlowName, params: { screen: TabScreenNames.Home } };
}
