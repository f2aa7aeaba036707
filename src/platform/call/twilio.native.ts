import * as service from '@twilio/video-react-native-sdk';
import type { ComponentType } from 'react';

import type { LocalViewProps, ParticipantViewProps, RoomProps } from './twilio.types';

export const TwilioVideo = service.TwilioVideo as ComponentType<object> as ComponentType<RoomProps>;
export const TwilioVideoLocalView: ComponentType<LocalViewProps> = service.TwilioVideoLocalView;
export const TwilioVideoParticipantView: ComponentType<ParticipantViewProps> = service.TwilioVideoParticipantView;
