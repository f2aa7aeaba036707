import { ObservableValue } from '@/core/contextStore';
import { logCrash } from '@/core/logging/logging';
import { callConnection } from '@/core/navigation/queueCalls';
import { wait } from '@/core/waits';
import { setKeepScreenOn } from '@/platform/call/keepAwake';

import { doctorID, patientID } from '../constants';
import type { UserEvent } from '../events';
import { audioOutputs, fixParticipantsList, initialState, type MediaState, type Room, type RTCState } from './state';

export type VideoServiceAdapter = {
  connect(room: Room): void;
  disconnect(): void;
  /** Resolves with the new state of the camera, or with `undefined` if the state is unchanged. */
  setLocalVideoEnabled(isEnabled: boolean): Promise<boolean | undefined>;
  /** Resolves with the new state of the microphone, or with `undefined` if the state is unchanged. */
  setLocalAudioEnabled(isEnabled: boolean): Promise<boolean | undefined>;
  setSpeaker(isOn: boolean): void;
  flipCamera(): void;
};

export type RTCCallbacks = {
  onConnectSuccess(): void;
  onConnectError(error?: string): void;
  onDisconnect(reason?: string): void;
};

type ConnectOptions = { room: Room; participantInfo: RTCState['participantInfo']; rtcCallbacks: RTCCallbacks };

const disconnectIntervalMs = 500;
const maxDisconnectAttempts = 3;

/** After the camera or the microphone was turned on or off, its button ignores presses for this long. */
const toggleDelayMs = 700;
/** How long the button waits for the video service to turn the camera or the microphone on or off. */
const toggleTimeoutMs = 4000;

const bestNetworkQuality = 5;

/** Controls the video call through its video service. The app uses the same `VideoCall` for all calls. */
export class VideoCall extends ObservableValue<RTCState> {
  /** `null` while the state has no `room`. */
  adapter: VideoServiceAdapter | null = null;
  private callbacks?: RTCCallbacks;
  /** The call that starts when the current call has ended. */
  private nextCall?: ConnectOptions;
  private disconnectTimer?: ReturnType<typeof setTimeout>;

  constructor() {
    super(initialState);
  }

  private update(changes: Partial<RTCState>) {
    callConnection.current = changes.connectionState ?? this.value.connectionState;
    this.set({ ...this.value, ...changes });
  }

  /** If another call is active, ends that call first. */
  connect(options: ConnectOptions) {
    this.disconnect();
    if (this.value.room) {
      this.nextCall = options;
      return;
    }
    this.callbacks = options.rtcCallbacks;
    setKeepScreenOn(true);
    // `RTCProvider` connects when the state has a `room`.
    this.update({
      ...initialState,
      room: options.room,
      connectionState: 'CONNECTING',
      isRoomSocketJoined: true,
      participantsOrder: fixParticipantsList([]),
      participantInfo: options.participantInfo,
    });
  }

  startTest() {
    if (!this.value.room) this.update({ ...initialState, testMode: true });
  }

  disconnect() {
    this.nextCall = undefined;
    if (!this.value.room || this.value.connectionState === 'DISCONNECTING') return;
    this.update({ connectionState: 'DISCONNECTING' });
    this.attemptDisconnect();
  }

  /**
   * Repeats `disconnect` until the video service reports the end of the call. Not every service reports it, so the call
   * also ends after the last attempt.
   */
  private attemptDisconnect(previousAttempts = 0) {
    if (!this.adapter || previousAttempts === maxDisconnectAttempts) {
      this.onRoomDidDisconnect();
      return;
    }
    // Start the timer before `disconnect`, which can end the call immediately. `reset` then stops the timer.
    this.disconnectTimer = setTimeout(() => this.attemptDisconnect(previousAttempts + 1), disconnectIntervalMs);
    this.adapter.disconnect();
  }

  reset() {
    clearTimeout(this.disconnectTimer);
    if (this.value.room) setKeepScreenOn(false);
    this.callbacks = undefined;
    this.nextCall = undefined;
    this.update({ ...initialState, room: undefined });
  }

  updateStateDetails({ isRoomSocketJoined }: Pick<RTCState, 'isRoomSocketJoined'>) {
    this.update({ isRoomSocketJoined });
  }

  toggleAudio = () => this.toggleDevice('isAudioEnabled', 'setLocalAudioEnabled');
  toggleVideo = () => this.toggleDevice('isVideoEnabled', 'setLocalVideoEnabled');

  private async toggleDevice(
    stateField: 'isAudioEnabled' | 'isVideoEnabled',
    adapterMethod: 'setLocalAudioEnabled' | 'setLocalVideoEnabled',
  ) {
    const { room, testMode, [stateField]: wasEnabled } = this.value;
    if (testMode) {
      this.update({ [stateField]: !wasEnabled });
      return;
    }
    const saveNewState = (isEnabled?: boolean) => {
      const isSameCall = this.value.room === room;
      if (typeof isEnabled === 'boolean' && isSameCall) this.update({ [stateField]: isEnabled });
    };
    // The pressed button ignores further presses until this function has finished.
    const change = this.adapter?.[adapterMethod](!wasEnabled).then(saveNewState, () => {});
    await Promise.race([change, wait(toggleTimeoutMs)]);
    await wait(toggleDelayMs);
  }

  toggleSpeaker = () => {
    const outputCount = Object.keys(audioOutputs).length;
    this.update({ isSpeakerphone: (this.value.isSpeakerphone + 1) % outputCount });
    // With `automatic`, the loudspeaker is on too, because phones use the loudspeaker by default in a video call.
    const shouldUseLoudspeaker = this.value.isSpeakerphone !== audioOutputs.earpiece;
    this.adapter?.setSpeaker(shouldUseLoudspeaker);
  };

  switchCamera = () => {
    this.update({ isCameraFrontFacing: !this.value.isCameraFrontFacing });
    this.adapter?.flipCamera();
  };

  onRoomDidConnect() {
    if (this.value.connectionState !== 'CONNECTING') return;
    const networkQuality = { [doctorID]: bestNetworkQuality, [patientID]: bestNetworkQuality };
    this.update({ connectionState: 'CONNECTED', networkQuality });
    this.callbacks?.onConnectSuccess();
    this.restartCamera();
  }

  /** Turns the camera on again, unless the patient has turned it off. */
  restartCamera() {
    const { connectionState, isVideoEnabled } = this.value;
    if (connectionState === 'CONNECTED' && isVideoEnabled) this.adapter?.setLocalVideoEnabled(true).catch(() => {});
  }

  onRoomDidDisconnect(error?: string) {
    this.logError('onRoomDidDisconnect', error);
    this.finishCall((callbacks) => callbacks.onDisconnect(error));
  }

  onRoomDidFailToConnect(error?: string) {
    this.logError('onRoomDidFailToConnect', error);
    this.finishCall((callbacks) => callbacks.onConnectError(error));
  }

  private logError(eventName: string, error?: string) {
    if (!error) return;
    const { serviceName = 'twilio', channelid } = this.value.room ?? {};
    logCrash(serviceName.toUpperCase(), eventName)(error, [{ channelid }]);
  }

  private finishCall(reportEnd: (callbacks: RTCCallbacks) => void) {
    const { callbacks, nextCall } = this;
    // Without callbacks, the call has already ended, and the video service reports its end late.
    if (!callbacks) return;
    this.reset();
    reportEnd(callbacks);
    if (nextCall) this.connect(nextCall);
  }

  updateParticipants(userIds: string[]) {
    this.update({ participantsOrder: fixParticipantsList(userIds) });
  }

  participantConnected(userId: string) {
    const { participantsOrder } = this.value;
    if (!participantsOrder.includes(userId)) this.updateParticipants([userId, ...participantsOrder]);
  }

  /** Never removes the doctor or the patient, because `updateParticipants` adds them again. */
  participantDisconnected(userId: string) {
    const remainingIds = this.value.participantsOrder.filter((participantId) => participantId !== userId);
    this.updateParticipants(remainingIds);
  }

  qualityLevel(userId: string, level: number) {
    this.update({ networkQuality: { ...this.value.networkQuality, [userId]: level } });
  }

  setMedia(media: RTCState['media']) {
    this.update({ media });
  }

  updateMedia(userId: string, changes: MediaState) {
    const { media } = this.value;
    this.setMedia({ ...media, [userId]: { ...media[userId], ...changes } });
  }

  addParticipant({ userid, username }: UserEvent) {
    const { participantInfo } = this.value;
    this.update({ participantInfo: { ...participantInfo, [userid]: { ...participantInfo[userid], name: username } } });
    this.participantConnected(userid);
  }

  /** If the list is empty, the call is over. */
  setParticipants(users: UserEvent[] = []) {
    if (!users.length) {
      this.disconnect();
      return;
    }
    const participantInfo: RTCState['participantInfo'] = {};
    for (const { userid, username } of users) {
      const sender = userid === patientID ? 'patient' : 'doctor';
      const previousInfo = this.value.participantInfo[userid];
      participantInfo[userid] = { ...previousInfo, id: userid, _id: userid, name: username, sender };
    }
    this.update({ participantInfo });
    this.updateParticipants(users.map(({ userid }) => userid));
  }
}
