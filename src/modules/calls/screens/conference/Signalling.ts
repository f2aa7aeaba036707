import { getCurrentTime } from '@/core/clock';
import { appVersions } from '@/core/config';
import { ObservableValue } from '@/core/contextStore';
import { CALL_CONSTANTS, type CallRecord, type CallStatus, hasPendingOrActiveCall } from '@/core/navigation/callRecord';
import { retryWithTimeout } from '@/core/reading/retry';
import { parseWith } from '@/core/schemas/parseAs';
import type { Schema } from '@/core/schemas/schema';
import { store } from '@/core/store/store';
import { thisPhone } from '@/core/support/systemSupport';
import type { TokenObject } from '@/core/tokenObject';
import { uuid } from '@/core/uuid';
import { wait } from '@/core/waits';
import { channelIDCreator } from '@/modules/messaging/channels';
import { getMessages } from '@/modules/messaging/service';
import { updateOrAddMessage } from '@/modules/messaging/updateOrAddMessage';
import { userMaker } from '@/modules/queueTokens/people/userMaker';
import type { LiveSocket } from '@/modules/realtime/LiveSocket';
import { isZoomAllowed } from '@/platform/call/zoom';

import { doctorID, patientID } from '../../constants';
import {
  type Confirmation,
  callEventSchema,
  confirmationSchema,
  isEventOfCall,
  statusEventSchema,
  userEventSchema,
  userJoinedMessage,
  userLeftMessage,
} from '../../events';
import { addCallToList, findStoredCall, isLater } from '../../ringing';
import { verifyCall } from '../../service';
import { Call } from '../../slice';
import type { RTCCallbacks, VideoCall } from '../../videoCall/VideoCall';

export type CallProgress = {
  /**
   * Whether the back end has confirmed that the session is active. MISMATCH: another session is active. NOMATCH: no
   * session is active. FAILED: the request has failed, or joining the call has failed later.
   */
  verificationState: 'UNVERIFIED' | 'VERIFIED_ACTIVE' | 'MISMATCH' | 'NOMATCH' | 'FAILED';
  /** Whether the back end has accepted the patient's request to join. */
  isRoomSocketJoined?: boolean;
  hasDoctorAdmittedPatient?: boolean;
  /** The number of requests to join the call that this phone has sent. */
  requestAcceptRetryCount: number;
  /** A text for the patient, or an error code. "SKT_" marks an error of the socket, "RTC_" one of the video service. */
  errorDetails?: string;
  messageFetchSuccess?: boolean;
  /** When the doctor started the call. */
  callStart?: string;
  /** Whether the patient is leaving the call. */
  isEnding?: boolean;
};

type Options = {
  socket: LiveSocket | null;
  videoCall: VideoCall;
  /** The patient's record at the doctor. */
  patientRecord: TokenObject;
  channelid: string;
  /** Closes the screen of the call. */
  goBack(): void;
};

export const hasFailed = ({ verificationState }: CallProgress): boolean =>
  verificationState !== 'UNVERIFIED' && verificationState !== 'VERIFIED_ACTIVE';

const initialProgress: CallProgress = { verificationState: 'UNVERIFIED', requestAcceptRetryCount: 0 };

/**
 * After this time, no new attempt to verify the session starts. If the first attempt times out after 10 seconds, the
 * second attempt starts 2 seconds later.
 */
const verificationTimeoutMs = 13_000;
const chatTimeoutMs = 5000;
const joinRequestIntervalMs = 2000;
const maxJoinRequests = 30;
const videoJoinDelayMs = 1000;
const retryDelayMs = 1500;

/** The screen stays open for this long after the end of a call, and shows that the call has ended. */
const closeDelaysMs = { withVideo: 3000, whileJoining: 500, beforeJoining: 0, afterVideoDisconnect: 1000 };

/** Identifies the back end's responses to the requests to join. */
const joinRequestId = 'patientConnect';
/** The statuses with which the back end accepts a request to join. */
const acceptedStatuses = [2, -6];
const sessionEndedStatus = -3;
const temporaryErrorStatus = -4;

const isTooOldForZoom = thisPhone.name === 'android' && thisPhone.version < 28;
const tooOldForZoomText = 'This call needs Android 9 or newer. Please send your clinic a message.';

/** The video service disconnects with this reason when the doctor has ended the call. */
const roomCompletedReason = 'Room completed';

/**
 * Joins and leaves one session, which is one online consultation:
 *
 * 1. Verifies with the back end that the session is active, and fetches its chat.
 * 2. Sends requests to join through the socket, until the doctor admits the patient.
 * 3. Connects the video call.
 * 4. Leaves the session when the patient or the doctor ends it, when an error occurs, or when the screen closes.
 */
export class Signalling extends ObservableValue<CallProgress> {
  private readonly socket: LiveSocket | null;
  private readonly videoCall: VideoCall;
  private readonly patientRecord: TokenObject;
  private readonly goBack: () => void;
  private readonly callIds: { token: string; channelid: string };
  private stepTimer?: ReturnType<typeof setTimeout>;
  private readonly socketListeners: [eventName: string, listener: (rawPayload: unknown) => void][] = [];
  /** Increases when an attempt to join stops. After an `await`, `verify` only continues if the number is unchanged. */
  private attemptNumber = 0;
  private lastSocketError?: number;
  /** Whether the screen of the call has closed. */
  private isClosed = false;

  constructor({ socket, videoCall, patientRecord, channelid, goBack }: Options) {
    super(initialProgress);
    this.socket = socket;
    this.videoCall = videoCall;
    this.patientRecord = patientRecord;
    this.goBack = goBack;
    this.callIds = { token: patientRecord.token, channelid };
  }

  private update(changes: Partial<CallProgress>) {
    this.set({ ...this.value, ...changes });
  }

  /**
   * Calls a function after a delay, for example to send the next request to join. Replaces the previously scheduled
   * function.
   */
  private scheduleStep(delayMs: number, step: () => void) {
    clearTimeout(this.stepTimer);
    if (!this.isClosed) this.stepTimer = setTimeout(step, delayMs);
  }

  private stopAttempt() {
    this.attemptNumber += 1;
    clearTimeout(this.stepTimer);
    const removedListeners = this.socketListeners.splice(0);
    for (const [eventName, listener] of removedListeners) this.socket?.off(eventName, listener);
  }

  async verify() {
    const { attemptNumber } = this;
    const isStopped = () => attemptNumber !== this.attemptNumber;
    const fetchActiveSession = () => verifyCall(this.patientRecord);
    const activeSession = await retryWithTimeout(fetchActiveSession, verificationTimeoutMs).catch(() => undefined);
    if (isStopped()) return;
    if (!activeSession) {
      this.showFailure();
      return;
    }
    if (activeSession.channelid !== this.callIds.channelid) {
      this.removeStoredCall();
      this.update({ verificationState: activeSession.channelid ? 'MISMATCH' : 'NOMATCH' });
      return;
    }
    this.update({ verificationState: 'VERIFIED_ACTIVE' });
    await this.fetchChat();
    if (isStopped()) return;
    this.addSocketListeners();
    this.saveCallStatus(CALL_CONSTANTS.CONNECTING);
    this.requestToJoinUntilConfirmed();
  }

  /**
   * Fetches the messages of the session's chat. If the request fails or takes too long, the call continues without the
   * messages.
   */
  private async fetchChat() {
    const chat = { type: 'session', token: this.patientRecord, channel: this.callIds.channelid } as const;
    const request = getMessages(chat, { ignoreUnreadCount: true })
      .then(() => this.update({ messageFetchSuccess: true }))
      .catch(() => {});
    await Promise.race([request, wait(chatTimeoutMs)]);
  }

  private addSocketListeners() {
    this.addSocketListener('status', statusEventSchema, ({ refId, status }) => {
      if (refId === joinRequestId) this.handleJoinResponse(status);
    });
    this.addSocketListener('confirmsession', confirmationSchema, (confirmation) =>
      this.handleConfirmation(confirmation),
    );
    this.addSocketListener('requeststart', callEventSchema, () => this.requestToJoinUntilConfirmed());
    this.addSocketListener('endsession', callEventSchema, ({ token }) => {
      if (token) this.endCall({ hasSessionEnded: true });
    });
    this.addSocketListener('userjoined', userEventSchema, (user) => this.addSystemMessage(userJoinedMessage(user)));
    this.addSocketListener('userleave', userEventSchema, (user) => {
      if (user.userid === patientID) this.requestToJoinAgain();
      else this.addSystemMessage(userLeftMessage(user));
    });
  }

  /** Adds a listener that only gets the events of this call. */
  private addSocketListener<Payload extends object>(
    eventName: string,
    schema: Schema<Payload>,
    handleEvent: (payload: Payload) => void,
  ) {
    const listener = (rawPayload: unknown) => {
      const payload = parseWith(schema, rawPayload);
      if (payload && isEventOfCall(payload, this.callIds)) handleEvent(payload);
    };
    this.socketListeners.push([eventName, listener]);
    this.socket?.on(eventName, listener);
  }

  private requestToJoinUntilConfirmed() {
    const { hasDoctorAdmittedPatient, requestAcceptRetryCount: requestCount } = this.value;
    if (hasDoctorAdmittedPatient) return;
    if (requestCount >= maxJoinRequests) {
      this.fail(this.lastSocketError ? `SKT_${this.lastSocketError}` : 'Please try again later.');
      return;
    }
    this.update({ requestAcceptRetryCount: requestCount + 1 });
    this.scheduleStep(joinRequestIntervalMs, () => this.requestToJoinUntilConfirmed());
    this.requestToJoin();
  }

  /** Call this when the back end reports that the patient has left the call, although the patient hasn't. */
  private requestToJoinAgain() {
    // Once the doctor has admitted the patient, the number of requests is no longer limited.
    if (this.value.hasDoctorAdmittedPatient) this.requestToJoin();
    else this.requestToJoinUntilConfirmed();
  }

  private requestToJoin() {
    // While the socket is disconnected, the client would buffer the request. The patient may have left the call by the
    // time the socket reconnects.
    if (!this.socket?.connected) return;
    const sdk_options = isZoomAllowed() ? ['twilio', 'zoom'] : ['twilio'];
    this.sendEvent('requestaccept', { refId: joinRequestId, sender: 'patient', sdk_options });
  }

  private handleJoinResponse(status: unknown) {
    if (acceptedStatuses.includes(Number(status))) {
      this.update({ isRoomSocketJoined: true });
      this.videoCall.updateStateDetails({ isRoomSocketJoined: true });
    } else if (status === sessionEndedStatus) {
      this.endCall({ hasSessionEnded: true });
    } else if (status === temporaryErrorStatus) {
      // The next requests may succeed. If all of them fail, the patient sees this status as an error code.
      this.lastSocketError = status;
    } else {
      this.fail(`SKT_${status || ''}`);
    }
  }

  private handleConfirmation({ deviceid, rtcToken = '', sdk, call_start }: Confirmation) {
    const { uuid: ownDeviceId } = store.getState().System;
    const isForOtherPhone = deviceid && ownDeviceId && deviceid !== ownDeviceId;
    if (isForOtherPhone) {
      // The patient has answered the call on another phone.
      this.endCall();
      return;
    }
    if (call_start) this.update({ callStart: call_start });
    const { isRoomSocketJoined, hasDoctorAdmittedPatient } = this.value;
    const canJoin = isRoomSocketJoined && deviceid === ownDeviceId && !hasDoctorAdmittedPatient;
    if (!canJoin) return;
    this.update({ hasDoctorAdmittedPatient: true });
    this.scheduleStep(videoJoinDelayMs, () => this.joinVideo(sdk || 'twilio', rtcToken));
  }

  private joinVideo(sdk: string, accessToken: string) {
    if (sdk === 'zoom' && isTooOldForZoom) {
      this.fail(tooOldForZoomText);
      return;
    }
    const isSupported = sdk === 'twilio' || (sdk === 'zoom' && isZoomAllowed());
    if (!isSupported) {
      this.fail(`RTC_${sdk}`);
      return;
    }
    const { doctor, patient } = this.getDoctorAndPatient();
    this.videoCall.connect({
      room: { ...this.callIds, serviceName: sdk, accessToken, userName: patient.name || patientID },
      participantInfo: { [patientID]: patient, [doctorID]: doctor },
      rtcCallbacks: this.rtcCallbacks,
    });
    // `RTCProvider` handles the response, which contains all participants of the call.
    this.socket?.emit('userlist', { ...this.callIds, refId: 'userlist-request' });
  }

  private readonly rtcCallbacks: RTCCallbacks = {
    onConnectSuccess: () => this.saveCallStatus(CALL_CONSTANTS.CONNECTED),
    onConnectError: (error = '') => this.fail(`RTC_${error}`),
    onDisconnect: (reason) => this.handleVideoDisconnect(reason),
  };

  private handleVideoDisconnect(reason?: string) {
    const { isEnding, errorDetails } = this.value;
    const isShowingError = errorDetails && !isEnding;
    if (this.isClosed || isShowingError) return;
    const hasDoctorEnded = reason === roomCompletedReason;
    const isError = reason && !hasDoctorEnded;
    if (isError && !isEnding) {
      this.fail(`RTC_${reason}`);
      return;
    }
    // Remove the call here too, because the socket may have missed the event for the end of the session.
    if (hasDoctorEnded) this.removeStoredCall();
    this.leave();
    this.scheduleStep(closeDelaysMs.afterVideoDisconnect, this.goBack);
  }

  private showFailure(errorDetails?: string) {
    // Mark the call as ended. Otherwise, the app assumes that the patient is still in the call, and doesn't ring when
    // the doctor calls again.
    if (this.getStoredCall()) this.saveCallStatus(CALL_CONSTANTS.ENDED);
    this.update({ verificationState: 'FAILED', errorDetails });
  }

  private fail(errorDetails: string) {
    if (this.value.isEnding) return;
    this.stopAttempt();
    this.showFailure(errorDetails);
    this.sendEvent('leavesession');
    this.endVideoCall();
  }

  retry = () => {
    this.stopAttempt();
    this.sendEvent('leavesession');
    this.lastSocketError = undefined;
    this.set(initialProgress);
    this.verifySoon();
  };

  /** Verifies the session after a delay, because the back end first has to end the call that the patient has left. */
  verifySoon() {
    this.scheduleStep(retryDelayMs, () => this.verify());
  }

  /** Leaves the call and closes its screen. `hasSessionEnded` is false if only the patient leaves the session. */
  endCall({ hasSessionEnded = false } = {}) {
    if (this.value.isEnding) return;
    const closeDelayMs = this.getCloseDelayMs();
    if (hasSessionEnded) this.removeStoredCall();
    this.leave();
    this.scheduleStep(closeDelayMs, this.goBack);
  }

  private getCloseDelayMs(): number {
    const { connectionState } = this.videoCall.value;
    if (connectionState === 'CONNECTED' || connectionState === 'CONNECTING') return closeDelaysMs.withVideo;
    const storedCall = this.getStoredCall() ?? {};
    const isJoining = this.value.requestAcceptRetryCount > 0 || hasPendingOrActiveCall([storedCall]);
    return isJoining ? closeDelaysMs.whileJoining : closeDelaysMs.beforeJoining;
  }

  /** Call this when the screen of the call closes. */
  close() {
    this.isClosed = true;
    this.leave();
    this.stopAttempt();
  }

  private leave() {
    if (this.value.isEnding) return;
    this.stopAttempt();
    this.update({ isEnding: true });
    this.sendEvent('leavesession');
    // The call of an ended session is no longer in the store. Don't add the call again, or the patient could return to
    // it.
    if (this.getStoredCall()) this.saveCallStatus(CALL_CONSTANTS.ENDED, this.findLaterRing());
    this.endVideoCall();
  }

  private endVideoCall() {
    if (this.videoCall.value.room) this.videoCall.disconnect();
    else this.videoCall.reset();
  }

  /**
   * Returns the stored call of this session. The store only keeps the latest call of each patient record, so the call
   * may be missing.
   */
  private getStoredCall(): CallRecord | undefined {
    const storedCall = findStoredCall(this.callIds.token);
    return storedCall?.channelid === this.callIds.channelid ? storedCall : undefined;
  }

  private saveCallStatus(status: CallStatus, sessionUpdate?: CallRecord) {
    const storedCall = this.getStoredCall();
    // A patient who joins the call from the Home tab hasn't answered the ringing call, so there is no answer time yet.
    const call_confirm = storedCall?.call_confirm || getCurrentTime().toISOString();
    addCallToList({ ...storedCall, ...sessionUpdate, ...this.callIds, call_confirm }, status);
  }

  /**
   * If the doctor has rung again during the call, returns the session with the time of that ring. `leave` saves this
   * time, so that the phone doesn't ring again after the call.
   */
  private findLaterRing(): CallRecord | undefined {
    const savedRingTime = this.getStoredCall()?.call_start;
    const { activeSessionsList } = store.getState().Call;
    return activeSessionsList.find(({ channelid, call_start: lastRingTime }) => {
      const isSameSession = channelid === this.callIds.channelid;
      return isSameSession && (!savedRingTime || isLater(lastRingTime, savedRingTime));
    });
  }

  private removeStoredCall() {
    store.dispatch(Call.resetCall(this.callIds.token, this.callIds.channelid));
  }

  private getDoctorAndPatient() {
    const { data, doctors, patients } = store.getState().DoctorPatientsList;
    const recordDetails = data[this.callIds.token];
    const doctor = doctors[recordDetails?.doctor ?? ''];
    // If two patients of the account have the same name, their display names also contain the year of birth. The doctor
    // must get the name without the year.
    const patient = { ...patients[recordDetails?.patient ?? ''], displayname: undefined };
    return { doctor: userMaker(doctor), patient: userMaker(patient) };
  }

  private sendEvent(eventName: 'requestaccept' | 'leavesession', fields?: object) {
    const { Account, System } = store.getState();
    if (!Account.accessToken) return;
    const { patient } = this.getDoctorAndPatient();
    this.socket?.emit(eventName, {
      ...this.callIds,
      userid: patientID,
      username: patient.name,
      deviceid: System.uuid,
      ...fields,
      appVersion: appVersions.internalVersion,
    });
  }

  private addSystemMessage(msg: string) {
    const date = getCurrentTime().toISOString();
    const message = { id: uuid(), date, msg, sender: 'system', msgtype: 'system' };
    const channel = channelIDCreator.session(this.callIds.token, this.callIds.channelid);
    const ignoreUnreadCount = true;
    updateOrAddMessage(message, channel, ignoreUnreadCount);
  }
}
