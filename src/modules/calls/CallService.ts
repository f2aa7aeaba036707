import { instantNow } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import {
  CALL_CONSTANTS,
  type CallRecord,
  type CallStatus,
  hasPendingOrActiveCall,
  StaleStatus,
} from '@/core/navigation/callRecord';
import { cleanQueue, enqueue } from '@/core/navigation/queue';
import { hasNoActiveCall } from '@/core/navigation/queueCalls';
import { type Entry, Priority } from '@/core/navigation/queueEntry';
import { persist, within } from '@/core/reading/persist';
import { GetAccessToken } from '@/core/requests/account';
import { TabScreenNames, tabsFlowName } from '@/core/screenNames';
import { showMessage } from '@/core/snackbar/tell';
import { store } from '@/core/store/store';
import { findRecord } from '@/modules/accounts/details';
import { validRecordOf } from '@/modules/accounts/validRecord';
import { RemoteUpdaterRestartLock } from '@/platform/releases/updates';

import { ScreenNames } from './routeNames';
import { getRunningSessions } from './service';
import { Call } from './slice';

/** So many minutes from its start a call may ring. */
const ringingTime = 5;
/** So many milliseconds it may take until a call is on the list of those that run. */
const listingTime = 3000;

export const storedCall = (token?: string) => store.getState().Call.calls.find((call) => call.token === token);

/**
 * Lets a call ring if it may. `isNews`: the doctor rings at this moment, whatever the phone's clock says. Nothing waits
 * before it rings, so that a call that is told of twice rings once, and none that has ended meanwhile.
 */
export async function letRing(call: CallRecord, isNews = false): Promise<void> {
  if (!call.channelid || !validRecordOf(call.token)) return;
  // What comes during a call rings after it.
  if (!hasNoActiveCall() || !mayRing(call, isNews)) return;
  RemoteUpdaterRestartLock.disallow();
  addCallToList({ ...call, rangAt: Date.now() }, CALL_CONSTANTS.RINGING);
  // The account holds the record, and its names and consent may come later than the call.
  const params = { selectedToken: call.token, bypassConsent: true };
  await enqueue('SESSIONS')({ name: ScreenNames.IncomingCall, params });
}

/** A session rings once, and again when the doctor tries anew, unless the patient is joining it. */
function mayRing({ token, channelid, call_start, call_confirm, end_date }: CallRecord, isNews: boolean): boolean {
  if (end_date || !call_start) return false;
  const known = storedCall(token);
  if (known?.channelid === channelid) {
    const isCalledBack = isNews && StaleStatus.includes(known?._STATUS);
    if (isBeingJoined(known) || !(isCalledBack || isSince(call_start, known?.call_start))) return false;
  }
  const isRecent = Math.abs(instantNow().diff(toInstant(call_start), 'minute', true)) <= ringingTime;
  return isNews || (isRecent && isSince(call_start, call_confirm));
}

const isSince = (start?: string, time?: string) => !time || toInstant(start).isAfter(toInstant(time));

const isBeingJoined = (call: CallRecord = {}) =>
  call._STATUS !== CALL_CONSTANTS.RINGING && hasPendingOrActiveCall([call]);

export function addCallToList(call: CallRecord, _STATUS: CallStatus): void {
  store.dispatch(Call.incomingCall({ ...call, _STATUS }));
}

export function acceptCall(call: CallRecord): void {
  // What waited while it rang would open over the call.
  for (const source of Priority) cleanQueue(source);
  addCallToList({ ...call, call_confirm: call.call_confirm || instantNow().toISOString() }, CALL_CONSTANTS.ACCEPTED);
}

export function rejectCall(call: CallRecord): void {
  addCallToList(call, CALL_CONSTANTS.REJECTED);
  // Another call may wait for its screen.
  if (!getRingingCalls(store.getState().Call.calls).length) cleanQueue('SESSIONS');
}

export const getRingingCalls = (calls: CallRecord[]): CallRecord[] =>
  calls.filter(({ _STATUS }) => _STATUS === CALL_CONSTANTS.RINGING);

/** A phone that slept has heard of no end: what began to ring long ago is a missed call. */
export function endOldRings(): void {
  const oldest = Date.now() - ringingTime * 60_000;
  for (const call of getRingingCalls(store.getState().Call.calls)) if ((call.rangAt ?? 0) < oldest) rejectCall(call);
}

/**
 * Fetches the account's online consultations that are under way into the store. A call that wasn't heard rings now: the
 * doctor may have rung while the app was closed, cut off or in another call, or before the patient record was known. One
 * that is no longer among them is over, though the word of its end was lost.
 */
export async function fetchActiveSessions(): Promise<void> {
  if (!GetAccessToken()) return Promise.reject();
  const isListed = ({ rangAt = 0 }: CallRecord) => Date.now() - rangAt >= listingTime;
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
  const { call_start, call_confirm: answer } = storedCall(session.token) ?? {};
  // The doctor may ring again for a session that was answered before.
  if (!isSince(call_start, session.call_confirm) && isSince(session.call_confirm, answer)) noteAnswer(session);
  await letRing(session);
}

/** The patient has answered. Where the call still rings, that was on another phone. */
export function noteAnswer({ channelid }: CallRecord): void {
  const { calls } = store.getState().Call;
  for (const call of getRingingCalls(calls)) if (call.channelid === channelid) rejectCall(call);
}

/** The same, unless the list is fresh. */
export async function getAllActiveSessions(): Promise<void> {
  if (!isFresh(store.getState().Call.sessionsListLastUpdated.all)) await fetchActiveSessions();
}

/** A time to come means that the phone's clock was set back. */
function isFresh(fetchedAt = ''): boolean {
  const age = toInstant().diff(toInstant(fetchedAt));
  return Boolean(fetchedAt) && age >= 0 && age < 5000;
}

/** For what tells of a call apart from the live connection, which may be cut, or not know the patient record yet. */
export const lookForCall = () => persist(fetchActiveSessions, within(60_000));

/** After a press on a notification of a call, or on a link to it: where one can join it if it doesn't ring. */
export async function followCall({ token }: { token?: string }): Promise<Entry | undefined> {
  if (!GetAccessToken()) return;
  await lookForCall();
  const { calls, activeSessionsList } = store.getState().Call;
  const isOn = activeSessionsList.some((session) => session.token === token);
  if (!isOn) showMessage({ message: 'This call has ended.', fallbackToRoot: true });
  const isWaiting = isOn && !hasPendingOrActiveCall(calls);
  return isWaiting ? { name: tabsFlowName, params: { screen: TabScreenNames.Home } } : undefined;
}
