/**
 * When a call rings on this phone, and when it stops:
 *
 * 1. Each time the doctor rings it rings once, unless the patient is in that consultation already, or joining it.
 * 2. What couldn't be heard, with the app closed or cut off or in another call, rings up to five minutes later.
 * 3. It stops when the patient answers, here or on another phone, or declines, and when the consultation ends.
 * 4. Without an answer it is declined after 45 seconds.
 * 5. Out of sight it only falls silent then, and rings anew at the return.
 */

import { getCurrentTime } from '@/core/clock';
import { getTimestamp, toInstant } from '@/core/dates/instants';
import {
  CALL_CONSTANTS,
  type CallRecord,
  type CallStatus,
  hasPendingOrActiveCall,
  StaleStatus,
} from '@/core/navigation/callRecord';
import { cleanQueue, enqueue } from '@/core/navigation/queue';
import { hasNoActiveCall } from '@/core/navigation/queueCalls';
import { Priority } from '@/core/navigation/queueEntry';
import { store } from '@/core/store/store';
import { getValidRecord } from '@/modules/accounts/validRecord';
import { RemoteUpdaterRestartLock } from '@/platform/releases/updates';

import { ScreenNames } from './routeNames';
import { Call } from './slice';

/** In minutes. */
const longestDelay = 5;

const storedCalls = () => store.getState().Call.calls;

export const storedCall = (token?: string) => storedCalls().find((call) => call.token === token);

/**
 * Lets a call ring if it may. `isNews`: the doctor rings at this moment, whatever the phone's clock says. Nothing waits
 * before it rings, so that a call that is told of twice rings once, and none that has ended meanwhile.
 */
export async function letRing(call: CallRecord, isNews = false): Promise<void> {
  if (!call.channelid || !getValidRecord(call.token)) return;
  // What comes during a call rings after it.
  if (!hasNoActiveCall() || !mayRing(call, isNews)) return;
  RemoteUpdaterRestartLock.disallow();
  addCallToList({ ...call, rangAt: getTimestamp() }, CALL_CONSTANTS.RINGING);
  // The account holds the record, and its names and consent may come later than the call.
  const params = { selectedToken: call.token, bypassConsent: true };
  await enqueue('SESSIONS')({ name: ScreenNames.IncomingCall, params });
}

function mayRing({ token, channelid, call_start, call_confirm, end_date }: CallRecord, isNews: boolean): boolean {
  if (end_date || !call_start) return false;
  const known = storedCall(token);
  const former = known?.channelid === channelid ? known : undefined;
  if (isBeingJoined(former)) return false;
  const isUnheard = isSince(call_start, former?.call_start);
  if (isNews) return isUnheard || StaleStatus.includes(former?._STATUS);
  const delay = Math.abs(getCurrentTime().diff(toInstant(call_start), 'minute', true));
  return isUnheard && isSince(call_start, call_confirm) && delay <= longestDelay;
}

export const isSince = (start?: string, time?: string) => !time || toInstant(start).isAfter(toInstant(time));

export const isBeingJoined = (call: CallRecord = {}) =>
  call._STATUS !== CALL_CONSTANTS.RINGING && hasPendingOrActiveCall([call]);

export function addCallToList(call: CallRecord, _STATUS: CallStatus): void {
  store.dispatch(Call.incomingCall({ ...call, _STATUS }));
}

export function acceptCall(call: CallRecord): void {
  // What waited while it rang would open over the call.
  for (const source of Priority) cleanQueue(source);
  addCallToList(
    { ...call, call_confirm: call.call_confirm || getCurrentTime().toISOString() },
    CALL_CONSTANTS.ACCEPTED,
  );
}

/** Also for one that was missed, or answered on another phone. */
export function rejectCall(call: CallRecord): void {
  addCallToList(call, CALL_CONSTANTS.REJECTED);
  // Another call may wait for its screen.
  if (!getRingingCalls(storedCalls()).length) cleanQueue('SESSIONS');
}

export const getRingingCalls = (calls: CallRecord[]): CallRecord[] =>
  calls.filter(({ _STATUS }) => _STATUS === CALL_CONSTANTS.RINGING);

/** The patient has answered, just now or at `call_confirm`. Where the call still rings, that was on another phone. */
export function noteAnswer({ channelid, call_confirm }: CallRecord): void {
  for (const call of getRingingCalls(storedCalls())) {
    // The doctor may ring again for a consultation that was answered before.
    const isFormer = isSince(call.call_start, call_confirm) || !isSince(call_confirm, call.call_confirm);
    if (call.channelid === channelid && !(call_confirm && isFormer)) rejectCall(call);
  }
}

/** A phone that slept has heard of no end: what began to ring long ago is a missed call. */
export function endOldRings(): void {
  const oldest = getTimestamp() - longestDelay * 60_000;
  for (const call of getRingingCalls(storedCalls())) if ((call.rangAt ?? 0) < oldest) rejectCall(call);
}
