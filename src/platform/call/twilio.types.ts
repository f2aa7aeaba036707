import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

type Participant = { sid: string; identity: string };
type Track = { trackSid: string; enabled: boolean };
export type TrackIdentifier = { participantSid: string; videoTrackSid: string };
export type TrackEvent = { participant: Participant; track: Track };

/** `audioLevel` runs up to 32767. */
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
  /** A browser has no say in where the sound goes. */
  toggleSoundSetup?(speaker: boolean): void;
  /** Nor does it take the camera away out of sight. */
  publishLocalVideo?(): void;
};

export type RoomProps = RoomEvents & { ref: Ref<RoomHandle> };

type Picture = { scaleType?: 'fit' | 'fill'; style?: StyleProp<ViewStyle> };
export type LocalViewProps = Picture & { enabled: boolean; applyZOrder?: boolean };
export type ParticipantViewProps = Picture & { trackIdentifier: TrackIdentifier };
