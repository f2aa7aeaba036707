import { ObservableValue } from '@/core/contextStore';
import { logCrash } from '@/core/logging/logging';
import { callConnection } from '@/core/navigation/queueCalls';
import { wait } from '@/core/waits';
import { setKeepScreenOn } from '@/platform/call/keepAwake';

import { doctorID, patientID } from '../constants';
import type { UserEvent } from '../events';
import { fixParticipantsList, initialState, type Media, type Room, type RTCState } from './state';

/** How the layer steers a video service. A switch answers with the state now in force, or with nothing. */
export type Adapter = {
  connect(room: Room): void;
  disconnect(): void;
  setLocalVideoEnabled(enabled: boolean): Promise<boolean | undefined>;
  setLocalAudioEnabled(enabled: boolean): Promise<boolean | undefined>;
  setSpeaker(isOn: boolean): void;
  flipCamera(): void;
};

export type RTCCallbacks = {
  onConnectSuccess(): void;
  onConnectError(error?: string): void;
  onDisconnect(reason?: string): void;
};

type ConnectOptions = { room: Room; participantInfo: RTCState['participantInfo']; rtcCallbacks: RTCCallbacks };

/** In milliseconds. */
const disconnectPause = 500;
const settlingTime = 700;
const longestSwitch = 4000;

const disconnectTries = 3;

/** The one video call that can run at a time: its state, what steers it, and what its service reports. */
export class CallLayer extends ObservableValue<RTCState> {
  /** There while the state names a room. */
  adapter: Adapter | null = null;
  private callbacks?: RTCCallbacks;
  private next?: ConnectOptions;
  private retry?: ReturnType<typeof setTimeout>;

  constructor() {
    super(initialState);
  }

  private update(change: Partial<RTCState>) {
    callConnection.current = change.connectionState ?? this.value.connectionState;
    this.set({ ...this.value, ...change });
  }

  /** An earlier call is ended first. */
  connect(options: ConnectOptions) {
    this.disconnect();
    if (this.value.room) {
      this.next = options;
      return;
    }
    this.callbacks = options.rtcCallbacks;
    setKeepScreenOn(true);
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
    this.next = undefined;
    if (!this.value.room || this.value.connectionState === 'DISCONNECTING') return;
    this.update({ connectionState: 'DISCONNECTING' });
    const ask = (tried: number) => {
      if (!this.adapter || tried === disconnectTries) return this.onRoomDidDisconnect();
      this.retry = setTimeout(ask, disconnectPause, tried + 1);
      this.adapter.disconnect();
    };
    ask(0);
  }

  reset() {
    clearTimeout(this.retry);
    if (this.value.room) setKeepScreenOn(false);
    this.callbacks = undefined;
    this.next = undefined;
    this.update({ ...initialState, room: undefined });
  }

  updateStateDetails(isRoomSocketJoined: boolean) {
    this.update({ isRoomSocketJoined });
  }

  /** These two end when their button may be pressed again. */
  toggleAudio = () => this.toggle('isAudioEnabled', 'setLocalAudioEnabled');
  toggleVideo = () => this.toggle('isVideoEnabled', 'setLocalVideoEnabled');

  private async toggle(field: 'isAudioEnabled' | 'isVideoEnabled', set: `setLocal${'Audio' | 'Video'}Enabled`) {
    const { room, testMode, [field]: isOn } = this.value;
    if (testMode) return this.update({ [field]: !isOn });
    const apply = (answer?: boolean) => {
      if (typeof answer === 'boolean' && this.value.room === room) this.update({ [field]: answer });
    };
    await Promise.race([this.adapter?.[set](!isOn).then(apply, () => {}), wait(longestSwitch)]);
    await wait(settlingTime);
  }

  toggleSpeaker = () => {
    this.update({ isSpeakerphone: (this.value.isSpeakerphone + 1) % 3 });
    // Left to itself, a phone plays a video call aloud.
    this.adapter?.setSpeaker(this.value.isSpeakerphone !== 0);
  };

  switchCamera = () => {
    this.update({ isCameraFrontFacing: !this.value.isCameraFrontFacing });
    this.adapter?.flipCamera();
  };

  onRoomDidConnect() {
    if (this.value.connectionState !== 'CONNECTING') return;
    this.update({ connectionState: 'CONNECTED', networkQuality: { [doctorID]: 5, [patientID]: 5 } });
    this.callbacks?.onConnectSuccess();
    this.wakeCamera();
  }

  /** A service may have stopped the camera by itself. One that the patient has turned off stays off. */
  wakeCamera() {
    const { connectionState, isVideoEnabled } = this.value;
    if (connectionState === 'CONNECTED' && isVideoEnabled) this.adapter?.setLocalVideoEnabled(true).catch(() => {});
  }

  onRoomDidDisconnect(error?: string) {
    this.report('onRoomDidDisconnect', error);
    this.finish((callbacks) => callbacks.onDisconnect(error));
  }

  onRoomDidFailToConnect(error?: string) {
    this.report('onRoomDidFailToConnect', error);
    this.finish((callbacks) => callbacks.onConnectError(error));
  }

  private report(moment: string, error?: string) {
    const { sdk = 'twilio', channelid } = this.value.room ?? {};
    if (error) logCrash(sdk.toUpperCase(), moment)(error, [{ channelid }]);
  }

  private finish(tell: (callbacks: RTCCallbacks) => void) {
    const { callbacks, next } = this;
    if (!callbacks) return;
    this.reset();
    tell(callbacks);
    if (next) this.connect(next);
  }

  updateParticipants(ids: string[]) {
    this.update({ participantsOrder: fixParticipantsList(ids) });
  }

  participantConnected(id: string) {
    const { participantsOrder } = this.value;
    if (!participantsOrder.includes(id)) this.updateParticipants([id, ...participantsOrder]);
  }

  /** Doctor and patient keep their places. */
  participantDisconnected(id: string) {
    this.updateParticipants(this.value.participantsOrder.filter((other) => other !== id));
  }

  qualityLevel(id: string, level: number) {
    this.update({ networkQuality: { ...this.value.networkQuality, [id]: level } });
  }

  setMedia(media: RTCState['media']) {
    this.update({ media });
  }

  updateMedia(id: string, change: Media) {
    this.setMedia({ ...this.value.media, [id]: { ...this.value.media[id], ...change } });
  }

  userJoined({ userid, username }: UserEvent) {
    const known = this.value.participantInfo;
    this.update({ participantInfo: { ...known, [userid]: { ...known[userid], name: username } } });
    this.participantConnected(userid);
  }

  /** Who the back end says is in the call. Nobody means that it is over. */
  setUsers(users: UserEvent[] = []) {
    if (!users.length) return this.disconnect();
    const entries = users.map(({ userid: id, username: name }) => {
      const sender = id === patientID ? 'patient' : 'doctor';
      return [id, { ...this.value.participantInfo[id], id, _id: id, name, sender }] as const;
    });
    this.update({ participantInfo: Object.fromEntries(entries) });
    this.updateParticipants(users.map(({ userid }) => userid));
  }
}
