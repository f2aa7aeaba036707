import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

type Participant = { sid: string; identity: string };
type Track = { trackSid: string; enabled: boolean };
export type TrackIdentifier = { participantSid: string; videoTrackSid: string };
export type TrackEvent = { participant: Participant; track: Track };

/** The `audioLevel` goes from 0 to 32767. */
type TrackStats = { trackSid: string; audioLevel: number };
export type StatsReport = Record<string, { localAudioTrackStats?: TrackStats[]; remoteAudioTrackStats?: TrackStats[] }>;

type TrackEventName = `onParticipant${'Added' | 'Removed' | 'Enabled' | 'Disabled'}${'Video' | 'Audio'}Track`;

export type RoomEvents = Record<TrackEventName, (event: TrackEvent) => void> & {
  onRoomDidConnect(event: { participants?: Participant[] }): void;
  onRoomDidFailToConnect(event: { error?: string }): void;
  onRoomDidDisconnect(event: { error?: string }): void;
  onRoomParticipantDidConnect(event: { participant: Participant }): void;
  onRoomParticipantDidDisconnect(event: { participant: Participant }): void;
  onNetworkQualityLevelsChanged(event: { participant: Participant; quality: number }): void;
  onStatsReceived(report?: StatsReport): void;
};

export type RoomHandle = {
  connect(options: { roomName: string; accessToken: string; enableNetworkQualityReporting: boolean }): void;
  disconnect(): void;
  setLocalVideoEnabled(enabled: boolean): Promise<boolean>;
  setLocalAudioEnabled(enabled: boolean): Promise<boolean>;
  flipCamera(): void;
  getStats(): void;
  /** Switches between the speaker and the earpiece. Browsers can't do this. */
  toggleSoundSetup?(useSpeaker: boolean): void;
  /**
   * Sends the camera's video again after the app was in the background. Browsers don't need this, because they don't
   * stop the camera in the background.
   */
  publishLocalVideo?(): void;
};

export type RoomProps = RoomEvents & { ref: Ref<RoomHandle> };

type VideoViewProps = { scaleType?: 'fit' | 'fill'; style?: StyleProp<ViewStyle> };
export type LocalViewProps = VideoViewProps & { enabled: boolean; applyZOrder?: boolean };
export type ParticipantViewProps = VideoViewProps & { trackIdentifier: TrackIdentifier };
