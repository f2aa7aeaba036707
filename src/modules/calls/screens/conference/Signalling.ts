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
import { addCallToList, findStoredCallOfSession, isLater } from '../../ringing';
import { verifyCall } from '../../service';
import { Call } from '../../slice';
import type { RTCCallbacks, VideoCall } from '../../videoCall/VideoCall';

export type CallProgress = {
  /** MISMATCH: the patient has another active session. NOMATCH: no session is active. FAILED: any other error. */
  verificationState: 'UNVERIFIED' | 'VERIFIED_ACTIVE' | 'MISMATCH' | 'NOMATCH' | 'FAILED';
  /** Whether the back end has accepted the patient's request to join. */
  isRoomSocketJoined?: boolean;
  hasDoctorAdmittedPatient?: boolean;
  /** How often this phone has asked to join the call. */
  requestAcceptRetryCount: number;
  /** A text, or an error code that starts with "SKT_" (socket) or "RTC_" (video service). */
  errorDetails?: string;
  messageFetchSuccess?: boolean;
  /** When the doctor started the call. */
  callStart?: string;
  isEnding?: boolean;
};

type Options = {
  socket: LiveSocket | null;
  videoCall: VideoCall;
  patientRecord: TokenObject;
  channelid: string;
  /** Closes the screen of the call. */
  goBack(): void;
};

export const hasFailed = ({ verificationState }: CallProgress): boolean =>
  verificationState !== 'UNVERIFIED' && verificationState !== 'VERIFIED_ACTIVE';

const initialProgress: CallProgress = { verificationState: 'UNVERIFIED', requestAcceptRetryCount: 0 };

/** Long enough for a second attempt if the first attempt times out after 10 seconds. */
const verificationTimeoutMs = 13_000;
const chatTimeoutMs = 5000;
const joinRequestIntervalMs = 2000;
const maxJoinRequests = 30;
const videoJoinDelayMs = 1000;
const retryDelayMs = 1500;

/** How long the screen stays open after the end of a call. */
const closeDelaysMs = { withVideo: 3000, whileJoining: 500, beforeJoining: 0, afterVideoDisconnect: 1000 };

/** The `refId` of the requests to join the call, and of the back end's responses. */
const joinRequestId = 'patientConnect';
/** With one of these statuses, the back end accepts a request to join the call. */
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
  /** Lets `verify` notice after an `await` that its attempt was stopped. */
  private attemptNumber = 0;
  private lastSocketError?: number;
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

  /** Replaces the previously scheduled step. */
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

  /** If the request fails or takes too long, the call continues without the messages. */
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
    // After the doctor has admitted the patient, the number of requests isn't limited.
    if (this.value.hasDoctorAdmittedPatient) this.requestToJoin();
    else this.requestToJoinUntilConfirmed();
  }

  private requestToJoin() {
    // A disconnected socket would buffer the request, and send it after the patient has left the call.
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
      // The patient sees this status as an error code if the next requests fail too.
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
    // `RTCProvider` handles the response.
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
    // Mark the call as ended, or the doctor's next call doesn't ring.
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

  /** Verifies the session after a delay, because the back end first has to end the previous call. */
  verifySoon() {
    this.scheduleStep(retryDelayMs, () => this.verify());
  }

  /** `hasSessionEnded` is false if only the patient leaves. */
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
    // `saveCallStatus` would add a removed call again, and the patient could return to it.
    if (this.getStoredCall()) this.saveCallStatus(CALL_CONSTANTS.ENDED, this.findLaterRing());
    this.endVideoCall();
  }

  private endVideoCall() {
    if (this.videoCall.value.room) this.videoCall.disconnect();
    else this.videoCall.reset();
  }

  private getStoredCall(): CallRecord | undefined {
    return findStoredCallOfSession(this.callIds);
  }

  private saveCallStatus(status: CallStatus, sessionUpdate?: CallRecord) {
    const storedCall = this.getStoredCall();
    // If the patient joins from the Home tab, the call has no answer time yet, so use the current time.
    const answerTime = storedCall?.call_confirm || getCurrentTime().toISOString();
    addCallToList({ ...storedCall, ...sessionUpdate, ...this.callIds, call_confirm: answerTime }, status);
  }

  /**
   * Returns the session if the doctor has rung again during the call. `leave` saves the new ring time, or the phone
   * would ring after the call.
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
    // The doctor must get the plain name. `displayname` can contain the year of birth.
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
