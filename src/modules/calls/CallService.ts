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
import { Priority, type Source } from '@/core/navigation/queueEntry';
import { GetAccessToken } from '@/core/requests/account';
import { persist, within } from '@/core/requests/persist';
import { TabScreenNames, tabsFlowName } from '@/core/screenNames';
import { showMessage } from '@/core/snackbar/tell';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { FetchAccountDetails } from '@/modules/accounts/details';
import { validRecordOf } from '@/modules/accounts/validRecord';
import { RemoteUpdaterRestartLock } from '@/platform/releases/updates';

import { callEvent } from './events';
import { ScreenNames } from './routeNames';
import { getRunningSessions, verifyCall } from './service';
import { Call } from './slice';

/** So many minutes from its start a call may ring. */
const ringingTime = 5;

/** In milliseconds. */
const askingTime = 60_000;

const pressed: Source[] = ['PUSHNOTIF', 'DYNAMICLINKS'];
const mayRingAgain = [...StaleStatus, CALL_CONSTANTS.RINGING, CALL_CONSTANTS.REJECTED];

export const storedCall = (token?: string) => store.getState().Call.calls.find((call) => call.token === token);

/**
 * Lets a call ring if it may. A notification or a link is only a hint: the back end is asked what runs. A record that
 * isn't known yet comes with the account's details, and its call is then found among those that run.
 */
export async function processCall(source: Source, given: CallRecord | undefined, token?: string): Promise<void> {
  if (!given?.channelid || !token) return;
  const record = validRecordOf(token);
  if (!record) return void FetchAccountDetails().catch(() => {});
  const isNews = source === 'SOCKET' && Boolean(given.start_date);
  const found = isNews || source === 'SESSIONS' ? given : await askWhatRuns(record);
  const isPressed = pressed.includes(source);
  if (isPressed && found && !found.channelid) showMessage({ message: 'This call has ended.', fallbackToRoot: true });
  if (found?.channelid !== given.channelid) return;

  // From here nothing waits, so that the same call from two sources rings once. What comes during a call rings after it.
  if (!hasNoActiveCall() || !validRecordOf(token)) return;
  const call = { ...found, token };
  if (isValidCall(call, source, isNews)) await ring(call, source);
  else if (isPressed && !hasPendingOrActiveCall(store.getState().Call.calls))
    // A banner there leads into it.
    await enqueue(source)({ name: tabsFlowName, params: { screen: TabScreenNames.Home } });
}

async function ring(call: CallRecord, source: Source): Promise<void> {
  RemoteUpdaterRestartLock.disallow();
  addCallToList(call, CALL_CONSTANTS.RINGING);
  // The account holds the record, and its names and consent may come later than the call.
  const params = { selectedToken: call.token, bypassConsent: true };
  await enqueue(source)({ name: ScreenNames.IncomingCall, params });
}

/** The patient has pressed a notification or a link, and waits for the ring. */
const askWhatRuns = (record: TokenObject): Promise<CallRecord | undefined> =>
  persist(() => verifyCall(record), within(askingTime)).catch(() => undefined);

function isValidCall(call: CallRecord, source: Source, isNews: boolean): boolean {
  if (call.end_date || !call.call_start || !callStateChecker(call, source)) return false;
  const start = toInstant(call.call_start);
  const isRecent = Math.abs(instantNow().diff(start, 'minute', true)) <= ringingTime;
  return isNews || (isRecent && (!call.call_confirm || start.isAfter(toInstant(call.call_confirm))));
}

/** A session rings once. Unless the patient is joining it, it rings again when the doctor tries anew. */
function callStateChecker({ token, channelid, call_start }: CallRecord, source: Source): boolean {
  const known = storedCall(token);
  if (!known || known.channelid !== channelid) return true;
  // One that the patient has left runs on.
  if (StaleStatus.includes(known._STATUS) && source !== 'SESSIONS') return true;
  return mayRingAgain.includes(known._STATUS) && toInstant(call_start).isAfter(toInstant(known.call_start));
}

export function addCallToList(call: CallRecord, _STATUS: CallStatus): void {
  store.dispatch(Call.incomingCall({ ...call, _STATUS }));
}

export function acceptCall(call: CallRecord): void {
  // What waited while it rang would open over the call.
  for (const source of Priority) cleanQueue(source);
  addCallToList({ ...call, call_confirm: call.call_confirm || instantNow().toISOString() }, CALL_CONSTANTS.ACCEPTED);
}

export function rejectCall(call: CallRecord): void {
  cleanQueue('SESSIONS');
  addCallToList(call, CALL_CONSTANTS.REJECTED);
}

export const getRingingCalls = (calls: CallRecord[]): CallRecord[] =>
  calls.filter(({ _STATUS }) => _STATUS === CALL_CONSTANTS.RINGING);

/**
 * Fetches the account's online consultations that are under way into the store. A call that wasn't heard rings now: the
 * doctor may have rung while the app was closed, cut off or in another call, or before the patient record was known. One
 * that is no longer among them is over, though the word of its end was lost.
 */
export async function fetchActiveSessions(): Promise<void> {
  if (!GetAccessToken()) return Promise.reject();
  const running = await getRunningSessions();
  const { activeSessionsList: former } = store.getState().Call;
  store.dispatch(Call.updateActiveSessionsList(running));
  for (const { token = '', channelid } of former) {
    const isOver = !running.some((session) => session.channelid === channelid);
    // One that is being joined ends by its own screen.
    if (isOver && !isBeingJoined(storedCall(token))) store.dispatch(Call.resetCall(token, channelid));
  }
  for (const session of running) void processCall('SESSIONS', session, session.token);
}

const isBeingJoined = (call: CallRecord = {}) =>
  call._STATUS !== CALL_CONSTANTS.RINGING && hasPendingOrActiveCall([call]);

/** The same, unless the list is fresh. */
export async function getAllActiveSessions(): Promise<void> {
  if (!isFresh(store.getState().Call.sessionsListLastUpdated.all)) await fetchActiveSessions();
}

/** A time to come means that the phone's clock was set back. */
function isFresh(fetchedAt = ''): boolean {
  const age = toInstant().diff(toInstant(fetchedAt));
  return Boolean(fetchedAt) && age >= 0 && age < 5000;
}

export function socketRequestStartHandler(payload: unknown): Promise<void> {
  const call = callEvent(payload);
  return processCall('SOCKET', call, call?.token);
}

export function onEndSession(payload: unknown): void {
  const { token, channelid } = callEvent(payload) ?? {};
  if (token) store.dispatch(Call.resetCall(token, channelid));
}
