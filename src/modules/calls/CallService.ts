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
 * Fetches the account's active sessions (online consultations), makes their calls ring, and removes ended calls from
 * the store. This finds the calls that the socket has missed, for example while the app was closed.
 */
export async function fetchAndRingCalls(): Promise<void> {
  // A rejection without a reason counts as an outage, so `pollForCall` retries until the patient has signed in.
  if (!GetAccessToken()) return Promise.reject();
  // Don't check newer calls, because the response can lack a call that has just started.
  const olderCalls = store.getState().Call.calls.filter(({ rangAt = 0 }) => getTimestamp() - rangAt >= maxNewCallAgeMs);
  const activeSessions = await getActiveSessions();
  // Read this list after the request, because another request can replace it in the meantime.
  const previousSessions = store.getState().Call.activeSessionsList;
  store.dispatch(Call.updateActiveSessionsList(activeSessions));
  // A session that was in the previous list but isn't in the new one has ended, even if its call is new.
  removeEndedCalls(previousSessions, activeSessions);
  removeEndedCalls(olderCalls, activeSessions);
  await Promise.all(activeSessions.map(updateRinging));
}

/** Removes the calls whose session is no longer active from the store. */
function removeEndedCalls(calls: CallRecord[], activeSessions: CallRecord[]): void {
  const activeIDs = activeSessions.map(({ channelid }) => channelid);
  const endedCalls = calls.filter(({ channelid }) => !activeIDs.includes(channelid));
  for (const { token = '', channelid } of endedCalls) {
    // If the patient is in the call, the call's screen handles the end.
    if (!isJoiningOrInCall(findStoredCall(token))) store.dispatch(Call.resetCall(token, channelid));
  }
}

/** Stops a ring that the patient has answered on another phone, and starts a ring that this phone has missed. */
async function updateRinging(session: CallRecord): Promise<void> {
  // A call can't ring before its patient record has been fetched.
  await getOrFetchRecord(session.token);
  const { activeSessionsList } = store.getState().Call;
  const isStillActive = activeSessionsList.some(({ channelid }) => channelid === session.channelid);
  if (!isStillActive) return;
  const wasAnswered = Boolean(session.call_confirm);
  if (wasAnswered) stopRingingAfterAnswer(session);
  // The doctor may have rung again since the answer.
  await ringIfAllowed(session);
}

export async function getAllActiveSessions(): Promise<void> {
  const { all: lastUpdated } = store.getState().Call.sessionsListLastUpdated;
  if (utc_isOverXSeconds(lastUpdated, listValiditySeconds)) await fetchAndRingCalls();
}

/** Call this when something other than the socket announces a call, such as a notification. */
export const pollForCall = () => retryWithTimeout(fetchAndRingCalls, pollTimeoutMs);

/**
 * Makes a call ring after the patient has pressed its link or notification. If the call can't ring, for example because
 * the patient has declined it, returns the route to Home, where the patient can join the call.
 */
export async function ringCallFromLinkOrFindRoute({ token }: { token?: string }): Promise<QueuedRoute | undefined> {
  if (!GetAccessToken()) return;
  await fetchAndRingCalls();
  const { calls, activeSessionsList } = store.getState().Call;
  const hasEnded = !activeSessionsList.some((session) => session.token === token);
  if (hasEnded) {
    showMessage({ message: 'This call has ended.', fallbackToRoot: true });
    return;
  }
  // Home would cover the screen of a call that is ringing or active.
  if (hasPendingOrActiveCall(calls)) return;
  return { name: tabsFlowName, params: { screen: TabScreenNames.Home } };
}
