import { DummyDoctorAvatar } from '@/core/navigation/testCall';
import type { TrackIdentifier } from '@/platform/call/twilio.types';

import { doctorID, patientID } from '../constants';

export type ServiceName = 'twilio' | 'zoom';

type ParticipantInfo = {
  id?: string;
  _id?: string;
  name?: string;
  avatar?: string | number | null;
  sender?: 'patient' | 'doctor';
};

/** What the video service knows of a participant. */
export type Media = {
  hasVideo?: boolean;
  hasAudio?: boolean;
  isSpeaking?: boolean;
  /** Twilio's names for the tracks. */
  videoTrack?: TrackIdentifier;
  audioTrackSid?: string;
  /** Zoom's names for the person. */
  userId?: string;
  userName?: string;
  sharing?: boolean;
};

export type RTCState = {
  connectionState: 'CONNECTING' | 'CONNECTED' | 'DISCONNECTING' | 'DISCONNECTED';
  /** What the service is given. There is none between calls and in a test call. */
  room?: Room;
  testMode: boolean;
  /** The back end has let the patient into the call, and so into its chat. */
  isRoomSocketJoined: boolean;
  isCameraFrontFacing: boolean;
  isAudioEnabled: boolean;
  isVideoEnabled: boolean;
  /** 2 leaves the way of the sound to the phone, 0 is the earpiece, 1 the loudspeaker. */
  isSpeakerphone: number;
  /** The doctor, the patient, then the others. */
  participantsOrder: string[];
  participantInfo: Record<string, ParticipantInfo>;
  media: Record<string, Media>;
  /** From 0 to 5, by participant. */
  networkQuality: Record<string, number>;
};

export type Room = { sdk: ServiceName; token: string; channelid: string; accessToken: string; userName: string };

export const initialState: RTCState = {
  connectionState: 'DISCONNECTED',
  testMode: false,
  isRoomSocketJoined: false,
  isCameraFrontFacing: true,
  isAudioEnabled: true,
  isVideoEnabled: true,
  isSpeakerphone: 2,
  participantsOrder: [],
  participantInfo: { testDoctor: DummyDoctorAvatar },
  media: {},
  networkQuality: {},
};

export const fixParticipantsList = (list: string[]): string[] => [...new Set([doctorID, patientID, ...list])];

export const hasOtherParticipants = (state: RTCState): boolean => state.participantsOrder.length > 2;

/** Whether the buttons of camera and sound have anything to act on. */
export const canSteer = (state: RTCState): boolean => state.connectionState === 'CONNECTED' || state.testMode;
