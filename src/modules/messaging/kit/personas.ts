import OfficeWorker from 'fluentui-emoji/icons/flat/woman-office-worker-medium.svg';

import type { ChatItem } from '../chatItem';
import { SenderValue } from '../constants';
import type { ChatProfile } from './types';

/** The sender of the app's own messages. Without an `avatar`, the chat shows the app's logo. */
export const UserAvatars = { server: { id: 'Tessa Line', name: 'Tessaline', noAvatarBorder: true } };

export const createPatientProfile = (profile: ChatProfile): ChatProfile => ({
  ...profile,
  position: 'right',
  hideAvatar: true,
  bubbleTheme: 'patient',
});

export function getParticipantName({ name }: ChatProfile, profileKey: string): string {
  if (name) return name;
  return profileKey ? `Participant (${profileKey})` : 'Participant';
}

/** Returns the sender's name for screen readers. */
export function getAnnouncedName(profile: ChatProfile, profileKey: string): string {
  // Only the patient's own messages are on the right.
  const isPatient = profile.position === 'right';
  return isPatient ? 'You' : getParticipantName(profile, profileKey);
}

/** Creates the profile of a doctor's virtual secretary, who is the sender of all messages of a clinic. */
export const createSecretaryProfile = (token: string, doctorName = '', avatar?: string): ChatProfile => ({
  id: `virtual_assistant: ${token}`,
  name: `${doctorName}'s Virtual Secretary`,
  avatar,
  avatarIcon: OfficeWorker,
});

type GreetingDetails = { id: string; secretary: ChatProfile; patientFirstName?: string; date: string };

/** Creates the greeting that an empty chat with a clinic shows. The greeting is never stored. */
export function createGreeting({ id, secretary, patientFirstName, date }: GreetingDetails): ChatItem {
  const salutation = patientFirstName ? `Hi ${patientFirstName}!` : 'Hi!';
  return {
    id,
    date,
    // With these two values, the chat shows the secretary as the sender.
    sender: 'doctor',
    from: SenderValue.doctor,
    msgtype: 'message',
    msg: `${salutation} I'm ${secretary.name}. You may ask questions about your consultation and the doctor's schedule.`,
  };
}
