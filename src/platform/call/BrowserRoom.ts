import { io, type Socket } from 'socket.io-client';

import { appConfig } from '@/core/config';
import { ObservableValue } from '@/core/contextStore';

import type { RoomEvents, RoomHandle } from './twilio.types';

type Doctor = { identity: string; video: boolean; audio: boolean };
/** All messages that belong to one WebRTC offer have the same `id`. */
type Signal = { id: number; offer?: RTCSessionDescriptionInit; candidate?: RTCIceCandidateInit };

/** The streams of the patient's own camera and of the doctor's camera. */
export const videoStreams = new ObservableValue<{ local?: MediaStream; remote?: MediaStream }>({});

const updateVideoStreams = (changedStreams: typeof videoStreams.value) =>
  videoStreams.set({ ...videoStreams.value, ...changedStreams });

/** Browsers report levels from 0 to 1, phones from 0 to this value. */
const maxAudioLevel = 32767;
const worstQuality = 0;
const connectionQualities: Partial<Record<RTCPeerConnectionState, number>> = {
  connected: 5,
  disconnected: 1,
  failed: worstQuality,
};

const createParticipant = (identity: string) => ({ identity, sid: identity });

function stopTracks(tracks: MediaStreamTrack[] = []) {
  for (const track of tracks) track.stop();
}

const openCameraTrack = (facingMode: 'user' | 'environment'): Promise<MediaStreamTrack | undefined> =>
  navigator.mediaDevices.getUserMedia({ video: { facingMode } }).then(
    (stream) => stream.getTracks()[0],
    () => undefined,
  );

/**
 * A video call between two browsers, for development and tests. The pages of the patient and the doctor exchange
 * messages through the sandbox server. The doctor's page makes the WebRTC offers, and this class answers them.
 */
export class BrowserRoom implements RoomHandle {
  /** Undefined after the component of this room has unmounted. */
  events?: RoomEvents;
  private socket?: Socket;
  private peerConnection?: RTCPeerConnection;
  private localStream?: MediaStream;
  private readonly doctorAudio = new Audio();
  private patientIdentity = '';
  private doctorIdentity = '';
  private isFrontCamera = true;
  private hasEnded = false;
  private readonly enabledTracks = { video: true, audio: true };

  connect({ accessToken }: { accessToken: string }) {
    const handleStream = (stream: MediaStream) => {
      if (this.hasEnded) return stopTracks(stream.getTracks());
      this.localStream = stream;
      updateVideoStreams({ local: stream });
      this.openSocket(accessToken);
    };
    navigator.mediaDevices
      .getUserMedia({ video: { facingMode: 'user' }, audio: true })
      .then(handleStream, (error: Error) => this.end('onRoomDidFailToConnect', error.name));
  }

  private openSocket(accessToken: string) {
    const options = { path: '/video', transports: ['websocket'], forceNew: true, reconnection: false };
    const socket = io(appConfig.baseURL, { ...options, auth: { token: accessToken } });
    this.socket = socket;
    socket.on('connect_error', ({ message }) => this.end('onRoomDidFailToConnect', message));
    socket.on('disconnect', () => this.end('onRoomDidDisconnect', 'Signaling connection disconnected'));
    socket.on('ended', (reason: string) => this.end('onRoomDidDisconnect', reason));
    socket.on('joined', (identity: string) => {
      this.patientIdentity = identity;
      this.events?.onRoomDidConnect({ participants: [createParticipant(identity)] });
    });
    socket.on('member', (doctor: Doctor) => this.handleDoctorUpdate(doctor));
    socket.on('left', (identity: string) => {
      this.closePeerConnection();
      this.doctorIdentity = '';
      this.events?.onRoomParticipantDidDisconnect({ participant: createParticipant(identity) });
    });
    socket.on('signal', (signal: Signal) =>
      this.handleSignal(signal).catch(() => this.reportNetworkQuality(worstQuality)),
    );
  }

  /**
   * The sandbox server sends the "member" message when the doctor joins, or turns the camera or the microphone on or
   * off. WebRTC doesn't report these changes.
   */
  private handleDoctorUpdate({ identity, video, audio }: Doctor) {
    const participant = createParticipant(identity);
    if (this.doctorIdentity !== identity) this.events?.onRoomParticipantDidConnect({ participant });
    this.doctorIdentity = identity;
    const videoEvent = { participant, track: { trackSid: 'Video', enabled: video } };
    if (video) this.events?.onParticipantEnabledVideoTrack(videoEvent);
    else this.events?.onParticipantDisabledVideoTrack(videoEvent);
    const audioEvent = { participant, track: { trackSid: 'Audio', enabled: audio } };
    if (audio) this.events?.onParticipantEnabledAudioTrack(audioEvent);
    else this.events?.onParticipantDisabledAudioTrack(audioEvent);
  }

  private async handleSignal({ id, offer, candidate }: Signal) {
    if (candidate) return this.peerConnection?.addIceCandidate(candidate);
    if (!offer || !this.localStream) return;
    this.closePeerConnection();
    const peerConnection = this.createPeerConnection(id);
    this.peerConnection = peerConnection;
    for (const track of this.localStream.getTracks()) peerConnection.addTrack(track, this.localStream);
    await peerConnection.setRemoteDescription(offer);
    const answer = await peerConnection.createAnswer();
    // The doctor's page needs the answer before the ICE candidates, which the browser creates after
    // `setLocalDescription`.
    this.socket?.emit('signal', { id, answer });
    await peerConnection.setLocalDescription(answer);
  }

  private createPeerConnection(offerId: number): RTCPeerConnection {
    const peerConnection = new RTCPeerConnection({ iceServers: [], bundlePolicy: 'max-bundle' });
    peerConnection.onicecandidate = ({ candidate }) => {
      if (candidate) this.socket?.emit('signal', { id: offerId, candidate });
    };
    peerConnection.onconnectionstatechange = () => {
      const quality = connectionQualities[peerConnection.connectionState];
      if (quality !== undefined) this.reportNetworkQuality(quality);
    };
    peerConnection.ontrack = ({ track }) => {
      const stream = new MediaStream([track]);
      if (track.kind === 'video') return updateVideoStreams({ remote: stream });
      this.doctorAudio.srcObject = stream;
      this.doctorAudio.play().catch(() => {});
    };
    return peerConnection;
  }

  private reportNetworkQuality(quality: number) {
    if (this.hasEnded) return;
    for (const identity of [this.patientIdentity, this.doctorIdentity]) {
      const hasJoined = identity !== '';
      if (hasJoined) this.events?.onNetworkQualityLevelsChanged({ participant: createParticipant(identity), quality });
    }
  }

  setLocalVideoEnabled = (isEnabled: boolean) => this.setTracksEnabled('video', isEnabled);
  setLocalAudioEnabled = (isEnabled: boolean) => this.setTracksEnabled('audio', isEnabled);

  private async setTracksEnabled(trackType: 'video' | 'audio', isEnabled: boolean) {
    this.enabledTracks[trackType] = isEnabled;
    const tracks = this.localStream?.getTracks() ?? [];
    for (const track of tracks) {
      if (track.kind === trackType) track.enabled = isEnabled;
    }
    this.socket?.emit('media', this.enabledTracks);
    return isEnabled;
  }

  async flipCamera() {
    this.isFrontCamera = !this.isFrontCamera;
    // Phones can't open two cameras at once, so the current one has to stop first.
    stopTracks(this.localStream?.getVideoTracks());
    const newTrack = await openCameraTrack(this.isFrontCamera ? 'user' : 'environment');
    if (!newTrack) return;
    // The call may have ended while the new camera was opening.
    if (!this.localStream) return newTrack.stop();
    // Another call of `flipCamera` may have opened a camera while this one was waiting.
    stopTracks(this.localStream.getVideoTracks());
    newTrack.enabled = this.enabledTracks.video;
    this.localStream = new MediaStream([...this.localStream.getAudioTracks(), newTrack]);
    updateVideoStreams({ local: this.localStream });
    const videoSender = this.peerConnection?.getSenders().find((sender) => sender.track?.kind === 'video');
    await videoSender?.replaceTrack(newTrack).catch(() => {});
  }

  getStats() {
    const receivers = this.peerConnection?.getReceivers() ?? [];
    const audioSources = receivers.flatMap((receiver) => receiver.getSynchronizationSources());
    const loudestLevel = Math.max(0, ...audioSources.map((source) => source.audioLevel ?? 0));
    const audioTrackStats = { trackSid: 'Audio', audioLevel: maxAudioLevel * loudestLevel };
    this.events?.onStatsReceived({ room: { remoteAudioTrackStats: [audioTrackStats] } });
  }

  /** Ends the call. After the doctor has ended it, call this to turn off the camera and the microphone. */
  disconnect() {
    this.end('onRoomDidDisconnect');
    stopTracks(this.localStream?.getTracks());
    this.localStream = undefined;
    updateVideoStreams({ local: undefined });
  }

  private end(eventName: 'onRoomDidDisconnect' | 'onRoomDidFailToConnect', error?: string) {
    if (this.hasEnded) return;
    this.hasEnded = true;
    this.closePeerConnection();
    this.socket?.off().disconnect();
    queueMicrotask(() => this.events?.[eventName]({ error }));
  }

  private closePeerConnection() {
    this.peerConnection?.close();
    this.peerConnection = undefined;
    this.doctorAudio.srcObject = null;
    updateVideoStreams({ remote: undefined });
  }
}
