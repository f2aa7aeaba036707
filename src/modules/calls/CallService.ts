import { instantNow } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { CALL_CONSTANTS, type CallRecord, type CallStatus, StaleStatus } from '@/core/navigation/callRecord';
import { cleanQueue, enqueue } from '@/core/navigation/queue';
import { getActiveCall, hasNoActiveCall } from '@/core/navigation/queueCalls';
import type { Source } from '@/core/navigation/queueEntry';
import { routeNameRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';
import { validRecordOf } from '@/modules/accounts/validRecord';
import { RemoteUpdaterRestartLock } from '@/platform/releases/updates';

import { callEvent } from './events';
import { ScreenNames } from './routeNames';
import { getAllActiveSessions, verifyCall } from './service';
import { Call } from './slice';

/** So many minutes from its start a call may ring. */
const ringingTime = 5;

export const storedCall = (token?: string) => store.getState().Call.calls.find((call) => call.token === token);

/** Lets a call ring if it may. A notification or a link is only a hint: the back end is asked what runs. */
export async function processCall(source: Source, given: CallRecord | undefined, token?: string): Promise<void> {
  const record = validRecordOf(token);
  if (!given?.channelid || !record) return;
  const isNews = source === 'SOCKET' && Boolean(given.start_date);
  const found = isNews || source === 'SESSIONS' ? given : await verifyCall(record).catch(() => undefined);
  if (found?.channelid !== given.channelid) return;

  const call = { ...found, token };
  const running = await getActiveCall();
  // From here nothing waits, so that the same call from two sources rings once.
  if ((running && running.token !== token) || !validRecordOf(token) || !isValidCall(call, isNews)) return;
  RemoteUpdaterRestartLock.disallow();
  addCallToList(call, CALL_CONSTANTS.RINGING);
  // For the banner that leads back into it, however fresh the last list is.
  getAllActiveSessions({ override: true });
  if (hasNoActiveCall() && !routeNameRef.current.includes(ScreenNames.IncomingCall))
    await enqueue(source)({ name: ScreenNames.IncomingCall, params: { selectedToken: token } });
}

function isValidCall(call: CallRecord, override: boolean): boolean {
  if (call.end_date || !call.call_start || !callStateChecker(call)) return false;
  const start = toInstant(call.call_start);
  const isRecent = Math.abs(instantNow().diff(start, 'minute', true)) <= ringingTime;
  return override || (isRecent && (!call.call_confirm || start.isAfter(toInstant(call.call_confirm))));
}

/** A session rings once; after it was declined or missed, again when the doctor tries anew. */
function callStateChecker({ token, channelid, call_start }: CallRecord): boolean {
  const known = storedCall(token);
  if (!known || known.channelid !== channelid || StaleStatus.includes(known._STATUS)) return true;
  return known._STATUS === CALL_CONSTANTS.REJECTED && toInstant(call_start).isAfter(toInstant(known.call_start));
}

export function addCallToList(call: CallRecord, _STATUS: CallStatus): void {
  store.dispatch(Call.incomingCall({ ...call, _STATUS }));
}

export function acceptCall(call: CallRecord): void {
  cleanQueue('SESSIONS');
  addCallToList({ ...call, call_confirm: call.call_confirm || instantNow().toISOString() }, CALL_CONSTANTS.ACCEPTED);
}

export function rejectCall(call: CallRecord): void {
  cleanQueue('SESSIONS');
  addCallToList(call, CALL_CONSTANTS.REJECTED);
}

export const getRingingCalls = (calls: CallRecord[], consents: Record<string, unknown>): CallRecord[] =>
  calls.filter(({ token, _STATUS }) => _STATUS === CALL_CONSTANTS.RINGING && token && consents[token]);

export function socketRequestStartHandler(payload: unknown): Promise<void> {
  const call = callEvent(payload);
  return processCall('SOCKET', call, call?.token);
}

export function onEndSession(payload: unknown): void {
  const { token, channelid } = callEvent(payload) ?? {};
  if (token) store.dispatch(Call.resetCall(token, channelid));
}
