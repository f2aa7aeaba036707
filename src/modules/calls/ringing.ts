/**
 * Decides when a doctor's call rings on this phone, and when it stops ringing:
 *
 * 1. The call rings each time the doctor rings, unless the patient is already in this consultation or is joining it.
 * 2. If the app was closed, disconnected or in another call, the call can still ring up to five minutes later.
 * 3. The ringing stops when the patient answers on any phone or declines, and when the consultation ends.
 * 4. After 45 seconds without an answer, the app declines the call.
 * 5. In the background, the app doesn't decline the call. After 45 seconds, only the sound stops. When the patient
 *    returns to the app, the call rings again.
 */

import { getCurrentTime } from '@/core/clock';
import { getTimestamp, toInstant } from '@/core/dates/instants';
import { CALL_CONSTANTS, type CallRecord, type CallStatus, StaleStatus } from '@/core/navigation/callRecord';
import { cleanQueue, enqueue } from '@/core/navigation/queue';
import { hasNoActiveCall } from '@/core/navigation/queueCalls';
import { Priority } from '@/core/navigation/queuedRoute';
import { store } from '@/core/store/store';
import { getValidRecord } from '@/modules/accounts/validRecord';
import { RemoteUpdaterRestartLock } from '@/platform/releases/updates';

import { ScreenNames } from './routeNames';
import { Call } from './slice';

/** If the phone only learns of a call after this time, the call doesn't ring, because the patient has missed it. */
const maxRingDelayMinutes = 5;

const getStoredCalls = () => store.getState().Call.calls;

/** Returns the latest call of a patient record. The token identifies the patient's record at one doctor. */
export const findStoredCall = (token?: string) => getStoredCalls().find((call) => call.token === token);

type RingOptions = {
  /**
   * Whether the socket has just announced the call. Such a call is never too old to ring, even if the phone's clock is
   * wrong.
   */
  isFromSocketEvent?: boolean;
};

/**
 * Makes the call ring if the rules at the top of this file allow it. There must be no `await` before the store is
 * updated, or a call could ring twice or after its end.
 */
export async function ringIfAllowed(call: CallRecord, { isFromSocketEvent = false }: RingOptions = {}): Promise<void> {
  if (!call.channelid || !getValidRecord(call.token)) return;
  // During another call, nothing rings. `CallWatch` checks for missed calls when that call has ended.
  if (!hasNoActiveCall()) return;
  if (!canRing(call, isFromSocketEvent)) return;
  // Prevent the app from restarting for an update during the call.
  RemoteUpdaterRestartLock.disallow();
  addCallToList({ ...call, rangAt: getTimestamp() }, CALL_CONSTANTS.RINGING);
  // By default, a screen only opens after the patient has given consent for the patient record. A call can't wait for
  // the consent.
  const params = { selectedToken: call.token, bypassConsent: true };
  const enqueueScreen = enqueue('SESSIONS');
  await enqueueScreen({ name: ScreenNames.IncomingCall, params });
}

function canRing(call: CallRecord, isFromSocketEvent: boolean): boolean {
  const { token, channelid, call_start: ringTime, end_date } = call;
  if (end_date || !ringTime) return false;
  // The store only keeps the latest call of each patient record, which can belong to another session.
  const latestCall = findStoredCall(token);
  const storedCall = latestCall?.channelid === channelid ? latestCall : undefined;
  if (isJoiningOrInCall(storedCall)) return false;
  const storedRingTime = storedCall?.call_start;
  const isNewRing = !storedRingTime || isLater(ringTime, storedRingTime);
  if (isFromSocketEvent) {
    // If the doctor calls back after the patient has left, the event can still contain the previous `call_start`.
    const hasPatientLeft = StaleStatus.includes(storedCall?._STATUS);
    return isNewRing || hasPatientLeft;
  }
  // The call comes from the list of active sessions, which also contains answered and old calls.
  return isNewRing && isUnanswered(call) && isRecent(ringTime);
}

/** Whether the patient hasn't answered since the doctor last rang. */
const isUnanswered = ({ call_start: lastRingTime, call_confirm: lastAnswerTime }: CallRecord) =>
  !lastAnswerTime || isLater(lastRingTime, lastAnswerTime);

function isRecent(ringTime: string): boolean {
  const minutesSinceRing = getCurrentTime().diff(toInstant(ringTime), 'minute', true);
  // If the phone's clock is behind the server's clock, `minutesSinceRing` is negative.
  return Math.abs(minutesSinceRing) <= maxRingDelayMinutes;
}

export const isLater = (time: string | undefined, previousTime: string) =>
  toInstant(time).isAfter(toInstant(previousTime));

const joiningOrInCallStatuses: (CallStatus | undefined)[] = [
  CALL_CONSTANTS.ACCEPTED,
  CALL_CONSTANTS.CONNECTING,
  CALL_CONSTANTS.CONNECTED,
];

/** Whether the patient is joining the call on this phone, or has joined it. */
export const isJoiningOrInCall = (call?: CallRecord) => joiningOrInCallStatuses.includes(call?._STATUS);

export function addCallToList(call: CallRecord, _STATUS: CallStatus): void {
  store.dispatch(Call.incomingCall({ ...call, _STATUS }));
}

export function acceptCall(call: CallRecord): void {
  // Clear the queue. Otherwise, screens that were queued while the call was ringing would open in front of the call.
  for (const source of Priority) cleanQueue(source);
  const call_confirm = call.call_confirm || getCurrentTime().toISOString();
  addCallToList({ ...call, call_confirm }, CALL_CONSTANTS.ACCEPTED);
}

/**
 * Stops the ringing of a call on this phone, because the call was declined, missed, or answered on another phone. Sends
 * nothing to the doctor.
 */
export function rejectCall(call: CallRecord): void {
  addCallToList(call, CALL_CONSTANTS.REJECTED);
  // The screen for incoming calls may not have opened yet. Without a ringing call, it must no longer open.
  const isAnyCallRinging = getRingingCalls(getStoredCalls()).length > 0;
  if (!isAnyCallRinging) cleanQueue('SESSIONS');
}

export const getRingingCalls = (calls: CallRecord[]): CallRecord[] =>
  calls.filter(({ _STATUS }) => _STATUS === CALL_CONSTANTS.RINGING);

/** Stops the ringing on this phone after the patient has answered the call on another phone. */
export function stopRingingAfterAnswer({ channelid, call_confirm: answerTime }: CallRecord): void {
  for (const ringingCall of getRingingCalls(getStoredCalls())) {
    const isSameSession = ringingCall.channelid === channelid;
    // `rejectCall` only changes this phone, so the call continues on the other phone.
    if (isSameSession && !hasRungSinceAnswer(ringingCall, answerTime)) rejectCall(ringingCall);
  }
}

/** Whether the doctor has rung again since the patient's answer, so that the call has to keep ringing. */
function hasRungSinceAnswer(ringingCall: CallRecord, answerTime?: string): boolean {
  // Without a time, the answer comes from a socket event, so the patient has answered just now.
  if (!answerTime) return false;
  // The call was stored when it began to ring. So if it has an answer time, that answer came before this ring.
  const { call_start: lastRingTime, call_confirm: earlierAnswerTime } = ringingCall;
  const isEarlierAnswer = !!earlierAnswerTime && !isLater(answerTime, earlierAnswerTime);
  return isEarlierAnswer || isLater(lastRingTime, answerTime);
}

/**
 * Stops the ringing of calls that started to ring too long ago. While the app was in the background, the phone may not
 * have received the event that ended the call.
 */
export function rejectMissedCalls(): void {
  const earliestRingTime = getTimestamp() - maxRingDelayMinutes * 60_000;
  for (const call of getRingingCalls(getStoredCalls())) {
    const { rangAt = 0 } = call;
    if (rangAt < earliestRingTime) rejectCall(call);
  }
}
