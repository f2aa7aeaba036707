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

/** What the video service reports about the video and audio of a participant. */
export type MediaState = {
  hasVideo?: boolean;
  hasAudio?: boolean;
  isSpeaking?: boolean;
  /** Only with Twilio. */
  videoTrack?: TrackIdentifier;
  /** Only with Twilio. */
  audioTrackSid?: string;
  /** Only with Zoom: the id that Zoom has given to the participant. */
  userId?: string;
  /** Only with Zoom. */
  userName?: string;
  /** Only with Zoom: whether the participant shares a screen. */
  sharing?: boolean;
};

/** The keys of each `Record` are user ids. */
export type RTCState = {
  connectionState: 'CONNECTING' | 'CONNECTED' | 'DISCONNECTING' | 'DISCONNECTED';
  /** Missing if there is no call, and in a test call. */
  room?: Room;
  testMode: boolean;
  /** Whether the back end has accepted the patient in the call. */
  isRoomSocketJoined: boolean;
  isCameraFrontFacing: boolean;
  isAudioEnabled: boolean;
  isVideoEnabled: boolean;
  /** The selected audio output, one of `audioOutputs`. */
  isSpeakerphone: number;
  /** User ids: first the doctor, then the patient, then all others. */
  participantsOrder: string[];
  participantInfo: Record<string, ParticipantInfo>;
  media: Record<string, MediaState>;
  /** From 0 for no connection to 5 for the best quality. */
  networkQuality: Record<string, number>;
};

/** `accessToken` is the patient's credential for the video room. */
export type Room = {
  serviceName: ServiceName;
  token: string;
  channelid: string;
  accessToken: string;
  userName: string;
};

/** With `automatic`, the phone chooses the earpiece, the loudspeaker or a headset. */
export const audioOutputs = { earpiece: 0, loudspeaker: 1, automatic: 2 } as const;

export const initialState: RTCState = {
  connectionState: 'DISCONNECTED',
  testMode: false,
  isRoomSocketJoined: false,
  isCameraFrontFacing: true,
  isAudioEnabled: true,
  isVideoEnabled: true,
  isSpeakerphone: audioOutputs.automatic,
  participantsOrder: [],
  participantInfo: { testDoctor: DummyDoctorAvatar },
  media: {},
  networkQuality: {},
};

/** Puts the doctor and the patient first, and adds them if they are missing. */
export const fixParticipantsList = (userIds: string[]): string[] => [...new Set([doctorID, patientID, ...userIds])];

/** Whether the call has participants other than the doctor and the patient. */
export const hasOtherParticipants = (state: RTCState): boolean => state.participantsOrder.length > 2;

export const canControlDevices = (state: RTCState): boolean => state.connectionState === 'CONNECTED' || state.testMode;
