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
import * as events from '../../events';
import type { CallLayer, RTCCallbacks } from '../../layer/CallLayer';
import { addCallToList, isSince, storedCall } from '../../ringing';
import { verifyCall } from '../../service';
import { Call } from '../../slice';

export type Progress = {
  verificationState: 'UNVERIFIED' | 'VERIFIED_ACTIVE' | 'MISMATCH' | 'NOMATCH' | 'FAILED';
  isRoomSocketJoined?: boolean;
  isConfirmed?: boolean;
  requestAcceptRetryCount: number;
  errorDetails?: string;
  messageFetchSuccess?: boolean;
  /** When the doctor began, by the back end's word. */
  callStart?: string;
  isEnding?: boolean;
};

type Setting = { socket: LiveSocket | null; layer: CallLayer; record: TokenObject; channelid: string; goBack(): void };

export const hasFailed = ({ verificationState }: Progress): boolean =>
  !['UNVERIFIED', 'VERIFIED_ACTIVE'].includes(verificationState);

const unverified: Progress = { verificationState: 'UNVERIFIED', requestAcceptRetryCount: 0 };

/** In milliseconds. A single check may take ten seconds until it fails, and a second one has to begin within `verify`. */
const pauses = { verify: 13_000, chat: 5000, poll: 2000, join: 1000, retry: 1500 };
const mostRequests = 30;

const isTooOldForZoom = thisPhone.name === 'android' && thisPhone.version < 28;
const tooOldForZoom = 'This call needs Android 9 or newer. Please send your clinic a message.';

/** A room that ends for one of these reasons ends normally. */
const exemptions = ['Room completed'];

/** The patient's way through one session: asks to be let in until the doctor confirms, joins the video, and leaves. */
export class Signalling extends ObservableValue<Progress> {
  private readonly setting: Setting;
  private readonly call: { token: string; channelid: string };
  /** The steps follow one another, so one timer serves them all. */
  private timer?: ReturnType<typeof setTimeout>;
  private readonly hearing: [event: string, listener: (given: unknown) => void][] = [];
  /** Grows with every stop: what was asked before it is no longer wanted. */
  private attempt = 0;
  private lastSocketError?: number;
  private isClosed = false;

  constructor(setting: Setting) {
    super(unverified);
    this.setting = setting;
    this.call = { token: setting.record.token, channelid: setting.channelid };
  }

  private update(change: Partial<Progress>) {
    this.set({ ...this.value, ...change });
  }

  private after(pause: number, step: () => void) {
    clearTimeout(this.timer);
    if (!this.isClosed) this.timer = setTimeout(step, pause);
  }

  private stop() {
    this.attempt += 1;
    clearTimeout(this.timer);
    for (const [event, listener] of this.hearing.splice(0)) this.setting.socket?.off(event, listener);
  }

  async verify() {
    const { attempt } = this;
    const active = await retryWithTimeout(() => verifyCall(this.setting.record), pauses.verify).catch(() => undefined);
    if (attempt !== this.attempt) return;
    if (!active) return this.showFailure();
    if (active.channelid !== this.call.channelid) {
      this.forget();
      return this.update({ verificationState: active.channelid ? 'MISMATCH' : 'NOMATCH' });
    }
    this.update({ verificationState: 'VERIFIED_ACTIVE' });
    await this.fetchChat();
    if (attempt !== this.attempt) return;
    this.listen();
    this.note(CALL_CONSTANTS.CONNECTING);
    this.poll();
  }

  /** The call goes on without it. */
  private async fetchChat() {
    const { record: token, channelid: channel } = this.setting;
    const chat = getMessages({ type: 'session', token, channel }, { ignoreUnreadCount: true });
    const noted = chat.then(() => this.update({ messageFetchSuccess: true })).catch(() => {});
    await Promise.race([noted, wait(pauses.chat)]);
  }

  private listen() {
    const on = <Heard extends object>(event: string, shape: Schema<Heard>, hear: (heard: Heard) => unknown) => {
      const listener = (given: unknown) => {
        const heard = parseWith(shape, given);
        if (heard && events.concerns(heard, this.call)) hear(heard);
      };
      this.hearing.push([event, listener]);
      this.setting.socket?.on(event, listener);
    };
    on('status', events.statusEvent, ({ refId, status }) => refId === 'patientConnect' && this.onAnswer(status));
    on('confirmsession', events.confirmation, (confirmation) => this.onConfirmation(confirmation));
    on('requeststart', events.callEventSchema, () => this.poll());
    on('endsession', events.callEventSchema, ({ token }) => token && this.endCall({ isOver: true }));
    on('userjoined', events.userEvent, (user) => this.writeInChat(events.userJoinedMessage(user)));
    on('userleave', events.userEvent, (user) =>
      user.userid === patientID ? this.askAgain() : this.writeInChat(events.userLeftMessage(user)),
    );
  }

  private poll() {
    const { isConfirmed, requestAcceptRetryCount: count } = this.value;
    if (isConfirmed) return;
    if (count >= mostRequests)
      return this.fail(this.lastSocketError ? `SKT_${this.lastSocketError}` : 'Please try again later.');
    this.update({ requestAcceptRetryCount: count + 1 });
    this.after(pauses.poll, () => this.poll());
    this.askToJoin();
  }

  /** The back end takes the patient for gone. Only the waiting counts towards the limit. */
  private askAgain() {
    if (this.value.isConfirmed) this.askToJoin();
    else this.poll();
  }

  private askToJoin() {
    // The client would store them up while it is cut off, and send them when the patient may have left.
    if (!this.setting.socket?.connected) return;
    const sdk_options = isZoomAllowed() ? ['twilio', 'zoom'] : ['twilio'];
    this.tell('requestaccept', { refId: 'patientConnect', sender: 'patient', sdk_options });
  }

  private onAnswer(status: unknown) {
    if ([2, -6].includes(Number(status))) {
      this.update({ isRoomSocketJoined: true });
      this.setting.layer.updateStateDetails(true);
    } else if (status === -3) this.endCall({ isOver: true });
    else if (status === -4) this.lastSocketError = status;
    else this.fail(`SKT_${status || ''}`);
  }

  private onConfirmation({ deviceid, rtcToken = '', sdk, call_start }: events.Confirmation) {
    const own = store.getState().System.uuid;
    // Another phone of the account has taken the call.
    if (deviceid && own && deviceid !== own) return this.endCall();
    if (call_start) this.update({ callStart: call_start });
    if (!this.value.isRoomSocketJoined || deviceid !== own || this.value.isConfirmed) return;
    this.update({ isConfirmed: true });
    this.after(pauses.join, () => this.join(sdk || 'twilio', rtcToken));
  }

  private join(sdk: string, accessToken: string) {
    if (sdk === 'zoom' && isTooOldForZoom) return this.fail(tooOldForZoom);
    if (sdk !== 'twilio' && !(sdk === 'zoom' && isZoomAllowed())) return this.fail(`RTC_${sdk}`);
    const { doctor, patient } = this.users();
    this.setting.layer.connect({
      room: { ...this.call, sdk, accessToken, userName: patient.name || patientID },
      participantInfo: { [patientID]: patient, [doctorID]: doctor },
      rtcCallbacks: this.rtcCallbacks,
    });
    this.setting.socket?.emit('userlist', { ...this.call, refId: 'userlist-request' });
  }

  private readonly rtcCallbacks: RTCCallbacks = {
    onConnectSuccess: () => this.note(CALL_CONSTANTS.CONNECTED),
    onConnectError: (error = '') => this.fail(`RTC_${error}`),
    onDisconnect: (reason) => {
      if (this.isClosed || (this.value.errorDetails && !this.value.isEnding)) return;
      if (reason && !exemptions.includes(reason) && !this.value.isEnding) return this.fail(`RTC_${reason}`);
      // The back end's own word of the end is lost while the live connection is cut.
      if (reason && exemptions.includes(reason)) this.forget();
      this.leave();
      this.after(1000, this.setting.goBack);
    },
  };

  private showFailure(errorDetails?: string) {
    // The doctor's next try has to ring over it.
    if (this.ownRecord()) this.note(CALL_CONSTANTS.ENDED);
    this.update({ verificationState: 'FAILED', errorDetails });
  }

  private fail(errorDetails: string) {
    if (this.value.isEnding) return;
    this.stop();
    this.showFailure(errorDetails);
    this.tell('leavesession');
    this.releaseLayer();
  }

  retry = () => {
    this.stop();
    this.tell('leavesession');
    this.lastSocketError = undefined;
    this.set(unverified);
    this.verifyLater();
  };

  verifyLater() {
    this.after(pauses.retry, () => this.verify());
  }

  /** `isOver`: the session itself has ended, not only the patient's part in it. */
  endCall({ isOver = false } = {}) {
    if (this.value.isEnding) return;
    const { connectionState } = this.setting.layer.value;
    const wasUnderWay = this.value.requestAcceptRetryCount > 0 || hasPendingOrActiveCall([this.ownRecord() ?? {}]);
    const isLive = connectionState === 'CONNECTED' || connectionState === 'CONNECTING';
    if (isOver) this.forget();
    this.leave();
    this.after(isLive ? 3000 : wasUnderWay ? 500 : 0, this.setting.goBack);
  }

  /** The screen goes away. */
  close() {
    this.isClosed = true;
    this.leave();
    this.stop();
  }

  private leave() {
    if (this.value.isEnding) return;
    this.stop();
    this.update({ isEnding: true });
    this.tell('leavesession');
    // The record of a session that has ended stays away, or the cards would offer a way back into it.
    if (this.ownRecord()) this.note(CALL_CONSTANTS.ENDED, this.lastRung());
    this.releaseLayer();
  }

  private releaseLayer() {
    const { layer } = this.setting;
    if (layer.value.room) layer.disconnect();
    else layer.reset();
  }

  private ownRecord() {
    const known = storedCall(this.call.token);
    return known?.channelid === this.call.channelid ? known : undefined;
  }

  private note(status: CallStatus, heard?: CallRecord) {
    const known = this.ownRecord();
    // The way back into a session is offered once its call was answered.
    const call_confirm = known?.call_confirm || getCurrentTime().toISOString();
    addCallToList({ ...known, ...heard, ...this.call, call_confirm }, status);
  }

  /** The session as the doctor rang for it during the call: that was heard, and doesn't ring after it. */
  private lastRung() {
    const { call_start: known } = this.ownRecord() ?? {};
    const { activeSessionsList } = store.getState().Call;
    return activeSessionsList.find((it) => it.channelid === this.call.channelid && isSince(it.call_start, known));
  }

  private forget() {
    store.dispatch(Call.resetCall(this.call.token, this.call.channelid));
  }

  /** The patient by the plain name: what tells it from a namesake's is only for this account. */
  private users() {
    const { data, doctors, patients } = store.getState().DoctorPatientsList;
    const details = data[this.call.token];
    const patient = { ...patients[details?.patient ?? ''], displayname: undefined };
    return { doctor: userMaker(doctors[details?.doctor ?? '']), patient: userMaker(patient) };
  }

  private tell(event: 'requestaccept' | 'leavesession', fields?: object) {
    const { Account, System } = store.getState();
    if (!Account.accessToken) return;
    const own = { userid: patientID, username: this.users().patient.name, deviceid: System.uuid };
    this.setting.socket?.emit(event, { ...this.call, ...own, ...fields, appVersion: appVersions.internalVersion });
  }

  private writeInChat(msg: string) {
    const line = { id: uuid(), date: getCurrentTime().toISOString(), msg, sender: 'system', msgtype: 'system' };
    updateOrAddMessage(line, channelIDCreator.session(this.call.token, this.call.channelid), true);
  }
}
