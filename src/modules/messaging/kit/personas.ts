import OfficeWorker from 'fluentui-emoji/icons/flat/woman-office-worker-medium.svg';

import type { ChatItem } from '../chatItem';
import { SenderValue } from '../constants';
import type { ChatProfile } from './types';

/** Without a picture an avatar shows the app's logo. */
export const UserAvatars = { server: { id: 'Tessa Line', name: 'Tessaline', noAvatarBorder: true } };

export const toPatientPersona = (person: ChatProfile): ChatProfile => ({
  ...person,
  position: 'right',
  hideAvatar: true,
  bubbleTheme: 'patient',
});

export const getParticipantName = ({ name }: ChatProfile, key: string): string =>
  name || (key ? `Participant (${key})` : 'Participant');

/** Who speaks, for those who don't see on which side a message stands. */
export const getSpeakerName = (profile: ChatProfile, key: string): string =>
  profile.position === 'right' ? 'You' : getParticipantName(profile, key);

export const createSecretaryProfile = (token: string, doctorName = '', avatar?: string): ChatProfile => ({
  id: `virtual_assistant: ${token}`,
  name: `${doctorName}'s Virtual Secretary`,
  avatar,
  drawing: OfficeWorker,
});

/** Stands in an empty chat with a clinic. It is never stored. */
export const createGreeting = (
  id: string,
  secretary: ChatProfile,
  firstname: string | undefined,
  date: string,
): ChatItem => ({
  ...{ id, date, sender: 'doctor', from: SenderValue.doctor, msgtype: 'message' },
  msg: `Hi${firstname ? ` ${firstname}` : ''}! I'm ${secretary.name}. You may ask questions about your consultation and the doctor's schedule.`,
});
