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

import { findStoredCall, isJoiningOrInCall, ringIfAllowed, stopRingingAfterAnswer } from './ringing';
import { getActiveSessions } from './service';
import { Call } from './slice';

/** A new call can be missing from the back end's list of active sessions for this long. */
const maxNewCallAgeMs = 3000;
const listValiditySeconds = 5;
const pollTimeoutMs = 60_000;

/**
 * Fetches the account's active sessions into the store, and makes their calls ring if they can still ring. A session is
 * one online consultation.
 *
 * The fetched list also contains calls that the socket has missed, for example because the app was closed, disconnected
 * or in another call, or because the account didn't have the patient record yet. A stored call that is missing from the
 * list has ended, and is removed from the store.
 */
export async function fetchAndRingCalls(): Promise<void> {
  // A rejection without a reason counts as an outage, so `pollForCall` and other callers retry until a sign-in.
  if (!GetAccessToken()) return Promise.reject();
  // A call that is new when the request starts can be missing from the response, although it hasn't ended.
  const callsBeforeRequest = store.getState().Call.calls;
  const expectedCalls = callsBeforeRequest.filter(({ rangAt = 0 }) => getTimestamp() - rangAt >= maxNewCallAgeMs);
  const activeSessions = await getActiveSessions();
  // Another request may have updated the stored sessions during this request, so read them only now.
  const replacedSessions = store.getState().Call.activeSessionsList;
  store.dispatch(Call.updateActiveSessionsList(activeSessions));
  removeEndedCalls([...replacedSessions, ...expectedCalls], activeSessions);
  await Promise.all(activeSessions.map(ringAfterRecordIsFound));
}

function removeEndedCalls(expectedCalls: CallRecord[], activeSessions: CallRecord[]): void {
  const activeIDs = activeSessions.map(({ channelid }) => channelid);
  const endedCalls = expectedCalls.filter(({ channelid }) => !activeIDs.includes(channelid));
  for (const { token = '', channelid } of endedCalls) {
    // If the patient is in the call, the call's screen handles the end.
    if (!isJoiningOrInCall(findStoredCall(token))) store.dispatch(Call.resetCall(token, channelid));
  }
}

/** A call can only ring if the account has the patient record. A new record may have to be fetched first. */
async function ringAfterRecordIsFound(session: CallRecord): Promise<void> {
  await getOrFetchRecord(session.token);
  const { activeSessionsList } = store.getState().Call;
  const isStillActive = activeSessionsList.some(({ channelid }) => channelid === session.channelid);
  if (!isStillActive) return;
  const wasAnswered = Boolean(session.call_confirm);
  if (wasAnswered) stopRingingAfterAnswer(session);
  // Even an answered call can ring, because the doctor may have rung again after the answer.
  await ringIfAllowed(session);
}

/** Calls `fetchAndRingCalls`, unless the stored list of active sessions is only a few seconds old. */
export async function getAllActiveSessions(): Promise<void> {
  const { all: lastUpdated } = store.getState().Call.sessionsListLastUpdated;
  if (utc_isOverXSeconds(lastUpdated, listValiditySeconds)) await fetchAndRingCalls();
}

/**
 * Call this when something other than the socket announces a call, such as a notification. The call then also rings if
 * the socket is disconnected, or if the account doesn't have the patient record yet.
 */
export const pollForCall = () => retryWithTimeout(fetchAndRingCalls, pollTimeoutMs);

/**
 * Handles a press on a notification or link for a call. If the call is active but can't ring again, returns the route
 * to Home, where the patient can join the call.
 */
export async function openCallFromLink({ token }: { token?: string }): Promise<QueuedRoute | undefined> {
  if (!GetAccessToken()) return;
  // `fetchAndRingCalls` opens the screen of a ringing call.
  await fetchAndRingCalls();
  const { calls, activeSessionsList } = store.getState().Call;
  const hasEnded = !activeSessionsList.some((session) => session.token === token);
  if (hasEnded) {
    showMessage({ message: 'This call has ended.', fallbackToRoot: true });
    return;
  }
  const isRingingOrJoined = hasPendingOrActiveCall(calls);
  // The screen of the call is already open or is about to open.
  if (isRingingOrJoined) return;
  return { name: tabsFlowName, params: { screen: TabScreenNames.Home } };
}
