/**
 * Decides when a doctor's call rings on this phone, and when it stops ringing:
 *
 * 1. The call rings each time the doctor rings, unless the patient is already in this consultation or is joining it.
 * 2. If the app was closed, disconnected or in another call, the call can still ring up to five minutes later.
 * 3. The ringing stops when the patient answers on any phone or declines, and when the consultation ends.
 * 4. After 45 seconds without an answer, the app declines all ringing calls. A new call restarts this timeout. If
 *    several calls are already ringing when the screen opens, the sound and the timeout start only when one call is
 *    left.
 * 5. In the background, the app doesn't decline the call. After 45 seconds, only the sound stops. When the patient
 *    returns to the app within five minutes, the call rings again.
 *
 * The code of rules 4 and 5 is in `useIncomingCalls.ts`.
 */

import { getCurrentTime } from '@/core/clock';
import { getTimestamp, toInstant } from '@/core/dates/instants';
import { CALL_CONSTANTS, type CallRecord, type CallStatus, StaleStatus } from '@/core/navigation/callRecord';
import { cleanQueue, enqueue as createEnqueuer } from '@/core/navigation/queue';
import { hasNoActiveCall } from '@/core/navigation/queueCalls';
import { Priority } from '@/core/navigation/queuedRoute';
import { store } from '@/core/store/store';
import { getPatientRecord } from '@/modules/accounts/patientRecord';
import { RemoteUpdaterRestartLock } from '@/platform/releases/updates';

import { ScreenNames } from './routeNames';
import { Call } from './slice';

/**
 * For how long a call can still start to ring, or ring again when the patient returns to the app. While the app is
 * open, unanswered calls stop ringing earlier: see `ringTimeoutMs`.
 */
const maxMinutesSinceRing = 5;

const getStoredCalls = () => store.getState().Call.calls;

/** The store only keeps the latest call of each patient record. */
export const findStoredCall = (token?: string) => getStoredCalls().find((call) => call.token === token);

/** Returns the latest call of the patient record, unless it belongs to another online consultation (`channelid`). */
export function findStoredCallOfSession({ token, channelid }: CallRecord): CallRecord | undefined {
  const latestCall = findStoredCall(token);
  return latestCall?.channelid === channelid ? latestCall : undefined;
}

type RingOptions = {
  /** Set this for socket events. The call then rings even if it seems old, because the phone's clock can be wrong. */
  hasDoctorJustRung?: boolean;
};

/** Don't `await` anything before `addCallToList`, or a call could ring twice or after its end. */
export async function ringIfAllowed(call: CallRecord, { hasDoctorJustRung = false }: RingOptions = {}): Promise<void> {
  if (!call.channelid || !getPatientRecord(call.token)) return;
  const isInVideoCall = !hasNoActiveCall();
  // Don't ring now. After the video call, `CallWatch` looks for calls that haven't rung.
  if (isInVideoCall) return;
  if (!canRing(call, hasDoctorJustRung)) return;
  // Prevent the app from restarting for an update during the call.
  RemoteUpdaterRestartLock.disallow();
  addCallToList({ ...call, rangAt: getTimestamp() }, CALL_CONSTANTS.RINGING);
  // Other queued screens wait until the patient has given consent for the patient record. A call can't wait.
  const params = { selectedToken: call.token, bypassConsent: true };
  const addToNavigationQueue = createEnqueuer('SESSIONS');
  await addToNavigationQueue({ name: ScreenNames.IncomingCall, params });
}

function canRing(call: CallRecord, hasDoctorJustRung: boolean): boolean {
  const { call_start: ringTime, end_date } = call;
  if (end_date || !ringTime) return false;
  const storedCall = findStoredCallOfSession(call);
  if (isJoiningOrInCall(storedCall)) return false;
  const isNewOrEnded = StaleStatus.includes(storedCall?._STATUS);
  // If the doctor rings again after a call, the event can still contain the previous ring time. So don't compare it.
  if (hasDoctorJustRung && isNewOrEnded) return true;
  const previousRingTime = storedCall?.call_start;
  const isNewRing = !previousRingTime || isLater(ringTime, previousRingTime);
  if (!isNewRing) return false;
  if (hasDoctorJustRung) return true;
  // The list of active sessions also contains answered and old calls.
  return isUnanswered(call) && isRecent(ringTime);
}

/** Whether the patient hasn't answered since the doctor last rang. */
const isUnanswered = ({ call_start: lastRingTime, call_confirm: lastAnswerTime }: CallRecord) =>
  !lastAnswerTime || isLater(lastRingTime, lastAnswerTime);

function isRecent(ringTime: string): boolean {
  const minutesSinceRing = getCurrentTime().diff(toInstant(ringTime), 'minute', true);
  // If the phone's clock is behind the server's clock, `minutesSinceRing` is negative.
  return Math.abs(minutesSinceRing) <= maxMinutesSinceRing;
}

export const isLater = (time: string | undefined, previousTime: string) =>
  toInstant(time).isAfter(toInstant(previousTime));

const joiningOrInCallStatuses: (CallStatus | undefined)[] = [
  CALL_CONSTANTS.ACCEPTED,
  CALL_CONSTANTS.CONNECTING,
  CALL_CONSTANTS.CONNECTED,
];

export const isJoiningOrInCall = (call?: CallRecord) => joiningOrInCallStatuses.includes(call?._STATUS);

export function addCallToList(call: CallRecord, _STATUS: CallStatus): void {
  store.dispatch(Call.incomingCall({ ...call, _STATUS }));
}

export function acceptCall(call: CallRecord): void {
  // Clear the queue, or its screens would open in front of the call.
  for (const source of Priority) cleanQueue(source);
  const call_confirm = call.call_confirm || getCurrentTime().toISOString();
  addCallToList({ ...call, call_confirm }, CALL_CONSTANTS.ACCEPTED);
}

/** Stops the ringing on this phone, without telling the doctor. */
export function rejectCall(call: CallRecord): void {
  addCallToList(call, CALL_CONSTANTS.REJECTED);
  const isOtherCallRinging = getRingingCalls(getStoredCalls()).length > 0;
  // The screen for incoming calls can still be in the navigation queue. Without a ringing call, it must not open.
  if (!isOtherCallRinging) cleanQueue('SESSIONS');
}

export const getRingingCalls = (calls: CallRecord[]): CallRecord[] =>
  calls.filter(({ _STATUS }) => _STATUS === CALL_CONSTANTS.RINGING);

/** Stops the ringing on this phone after the patient has answered the call on another phone. */
export function stopRingingAfterAnswer({ channelid, call_confirm: answerTime }: CallRecord): void {
  for (const ringingCall of getRingingCalls(getStoredCalls())) {
    const isSameSession = ringingCall.channelid === channelid;
    const isAnswered = isSameSession && isRingAnswered(ringingCall, answerTime);
    // `rejectCall` doesn't tell the doctor, so the call continues on the other phone.
    if (isAnswered) rejectCall(ringingCall);
  }
}

/** The doctor can ring several times in a session, so the patient may have answered an earlier ring. */
function isRingAnswered(ringingCall: CallRecord, answerTime?: string): boolean {
  // The socket event for an answer contains no time, because the patient has answered just now.
  if (!answerTime) return true;
  const { call_start: ringTime, call_confirm: previousAnswerTime } = ringingCall;
  const hasRungSinceAnswer = isLater(ringTime, answerTime);
  if (hasRungSinceAnswer) return false;
  // When the doctor rings again, `ringTime` can still be the time of the earlier ring. So ignore that ring's answer.
  const isNewAnswer = !previousAnswerTime || isLater(answerTime, previousAnswerTime);
  return isNewAnswer;
}

/** Stops calls that started to ring over five minutes ago. In the background, the app can miss the end of a call. */
export function rejectOldCalls(): void {
  const earliestRingTime = getTimestamp() - maxMinutesSinceRing * 60_000;
  for (const call of getRingingCalls(getStoredCalls())) {
    const { rangAt = 0 } = call;
    if (rangAt < earliestRingTime) rejectCall(call);
  }
}
