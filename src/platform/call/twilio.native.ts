import * as twilio from '@twilio/video-react-native-sdk';
import type { ComponentType } from 'react';

import type { LocalViewProps, ParticipantViewProps, RoomProps } from './twilio.types';

export const TwilioVideo = twilio.TwilioVideo as ComponentType<object> as ComponentType<RoomProps>;
export const TwilioVideoLocalView: ComponentType<LocalViewProps> = twilio.TwilioVideoLocalView;
export const TwilioVideoParticipantView: ComponentType<ParticipantViewProps> = twilio.TwilioVideoParticipantView;
