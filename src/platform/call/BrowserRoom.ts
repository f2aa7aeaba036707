import { io, type Socket } from 'socket.io-client';

import { appConfig } from '@/core/config';
import { ObservableValue } from '@/core/contextStore';

import type { RoomEvents, RoomHandle } from './twilio.types';

type Member = { identity: string; video: boolean; audio: boolean };
/** `id` names the offer that it belongs to. */
type Signal = { id: number; offer?: RTCSessionDescriptionInit; candidate?: RTCIceCandidateInit };

export const pictures = new ObservableValue<{ local?: MediaStream; remote?: MediaStream }>({});

const loudest = 32767;
const qualities: Partial<Record<RTCPeerConnectionState, number>> = { connected: 5, disconnected: 1, failed: 0 };

const participantOf = (identity: string) => ({ identity, sid: identity });
const show = (streams: typeof pictures.value) => pictures.set({ ...pictures.value, ...streams });
const stop = (tracks: MediaStreamTrack[] = []) => {
  for (const track of tracks) track.stop();
};

/** The patient's end of a room for two, arranged by the sandbox. The doctor's page makes the offers. */
export class BrowserRoom implements RoomHandle {
  /** None hears them once its view has gone. */
  events?: RoomEvents;
  private socket?: Socket;
  private peer?: RTCPeerConnection;
  private own?: MediaStream;
  private readonly sound = new Audio();
  private identity = '';
  private doctor = '';
  private isFront = true;
  private isOver = false;
  private readonly sending = { video: true, audio: true };

  connect({ accessToken }: { accessToken: string }) {
    const enter = (own: MediaStream) => {
      if (this.isOver) return stop(own.getTracks());
      this.own = own;
      show({ local: own });
      this.listen(accessToken);
    };
    navigator.mediaDevices
      .getUserMedia({ video: { facingMode: 'user' }, audio: true })
      .then(enter, (failure: Error) => this.end('onRoomDidFailToConnect', failure.name));
  }

  private listen(token: string) {
    const options = { path: '/video', transports: ['websocket'], forceNew: true, reconnection: false };
    const socket = io(appConfig.baseURL, { ...options, auth: { token } });
    this.socket = socket;
    socket.on('connect_error', ({ message }) => this.end('onRoomDidFailToConnect', message));
    socket.on('disconnect', () => this.end('onRoomDidDisconnect', 'Signaling connection disconnected'));
    socket.on('ended', (reason: string) => this.end('onRoomDidDisconnect', reason));
    socket.on('joined', (identity: string) => {
      this.identity = identity;
      this.events?.onRoomDidConnect({ participants: [participantOf(identity)] });
    });
    socket.on('member', (member: Member) => this.meet(member));
    socket.on('left', (identity: string) => {
      this.hangUp();
      this.doctor = '';
      this.events?.onRoomParticipantDidDisconnect({ participant: participantOf(identity) });
    });
    socket.on('signal', (signal: Signal) => this.answer(signal).catch(() => this.rate(0)));
  }

  /** A track that is switched off raises no event at the other end, so the room tells of it. */
  private meet({ identity, video, audio }: Member) {
    const participant = participantOf(identity);
    if (this.doctor !== identity) this.events?.onRoomParticipantDidConnect({ participant });
    this.doctor = identity;
    const tell = (kind: 'Video' | 'Audio', enabled: boolean) =>
      this.events?.[`onParticipant${enabled ? 'Enabled' : 'Disabled'}${kind}Track`]({
        participant,
        track: { trackSid: kind, enabled },
      });
    tell('Video', video);
    tell('Audio', audio);
  }

  private async answer({ id, offer, candidate }: Signal) {
    if (candidate) return this.peer?.addIceCandidate(candidate);
    if (!offer || !this.own) return;
    this.hangUp();
    const peer = new RTCPeerConnection({ iceServers: [], bundlePolicy: 'max-bundle' });
    this.peer = peer;
    peer.onicecandidate = (found) => found.candidate && this.socket?.emit('signal', { id, candidate: found.candidate });
    peer.onconnectionstatechange = () => this.rate(qualities[peer.connectionState]);
    peer.ontrack = ({ track }) => {
      const stream = new MediaStream([track]);
      if (track.kind === 'video') return show({ remote: stream });
      this.sound.srcObject = stream;
      this.sound.play().catch(() => {});
    };
    for (const track of this.own.getTracks()) peer.addTrack(track, this.own);
    await peer.setRemoteDescription(offer);
    const answer = await peer.createAnswer();
    this.socket?.emit('signal', { id, answer });
    await peer.setLocalDescription(answer);
  }

  private rate(quality?: number) {
    if (quality === undefined || this.isOver) return;
    for (const identity of [this.identity, this.doctor].filter(Boolean))
      this.events?.onNetworkQualityLevelsChanged({ participant: participantOf(identity), quality });
  }

  setLocalVideoEnabled = (enabled: boolean) => this.send('video', enabled);
  setLocalAudioEnabled = (enabled: boolean) => this.send('audio', enabled);

  private async send(kind: 'video' | 'audio', enabled: boolean) {
    this.sending[kind] = enabled;
    for (const track of this.own?.getTracks() ?? []) if (track.kind === kind) track.enabled = enabled;
    this.socket?.emit('media', this.sending);
    return enabled;
  }

  async flipCamera() {
    this.isFront = !this.isFront;
    // A phone opens one camera at a time.
    stop(this.own?.getVideoTracks());
    const video = { facingMode: this.isFront ? 'user' : 'environment' };
    const [track] = await navigator.mediaDevices.getUserMedia({ video }).then(
      (stream) => stream.getTracks(),
      () => [],
    );
    if (!track) return;
    if (!this.own) return track.stop();
    stop(this.own.getVideoTracks());
    track.enabled = this.sending.video;
    this.own = new MediaStream([...this.own.getAudioTracks(), track]);
    show({ local: this.own });
    const sender = this.peer?.getSenders().find((each) => each.track?.kind === 'video');
    await sender?.replaceTrack(track).catch(() => {});
  }

  getStats() {
    const heard = this.peer?.getReceivers().flatMap((receiver) => receiver.getSynchronizationSources()) ?? [];
    const audioLevel = loudest * Math.max(0, ...heard.map((source) => source.audioLevel ?? 0));
    this.events?.onStatsReceived({ room: { remoteAudioTrackStats: [{ trackSid: 'Audio', audioLevel }] } });
  }

  /** As on a phone, nothing else lets go of camera and microphone. */
  disconnect() {
    this.end('onRoomDidDisconnect');
    stop(this.own?.getTracks());
    this.own = undefined;
    show({ local: undefined });
  }

  private end(event: 'onRoomDidDisconnect' | 'onRoomDidFailToConnect', error?: string) {
    if (this.isOver) return;
    this.isOver = true;
    this.hangUp();
    this.socket?.off().disconnect();
    queueMicrotask(() => this.events?.[event]({ error }));
  }

  private hangUp() {
    this.peer?.close();
    this.peer = undefined;
    this.sound.srcObject = null;
    show({ remote: undefined });
  }
}
