import { getValueByKey } from '@/core/values';

import type { ChatItem } from '../chatItem';
import { SenderValue, SessionUserIds } from '../constants';
import type { Bubble, MessagePresentation } from '../kit/types';
import { BubbleAdvertisement } from './BubbleAdvertisement';
import { BubbleBill } from './BubbleBill';
import { BubbleBookingInvite } from './BubbleBookingInvite';
import { BubbleCombinedMessage } from './BubbleCombinedMessage';
import { BubbleFile } from './BubbleFile';
import { BubbleHealthUpdate } from './BubbleHealthUpdate';
import { BubbleReferral } from './BubbleReferral';
import { BubbleSession } from './BubbleSession';
import { BubbleEducMaterial } from './cards/BubbleEducMaterial';
import { BubblePageTypeLabTest } from './cards/BubblePageTypeLabTest';
import { BubblePageTypePrescription } from './cards/BubblePageTypePrescription';

type BubblesByType = Record<string, Bubble>;

/** The components for the messages in the chat about a new patient's appointment request. */
const requestBubbles: BubblesByType = { message: BubbleCombinedMessage, attachment: BubbleFile };

/** The components for the messages from a clinic or in an online consultation. */
const consultationBubbles: BubblesByType = {
  ...requestBubbles,
  file: BubbleFile,
  // The second word is the `pagetype` of the file.
  'file prescription': BubblePageTypePrescription,
  'file labtest': BubblePageTypeLabTest,
  educ: BubbleEducMaterial,
  'baby-book-health-update': BubbleHealthUpdate,
  session: BubbleSession,
  referralinvite: BubbleReferral,
  apptinvite: BubbleBookingInvite,
};

const createBubbleGetter =
  (bubblesByType: BubblesByType) =>
  ({ msgtype, pagetype }: ChatItem) =>
    getValueByKey(bubblesByType, `${msgtype} ${pagetype}`) ?? getValueByKey(bubblesByType, msgtype);

function getSecretaryOrPatient({ from, sender }: ChatItem) {
  // Not all messages name their sender in the same field.
  const isFromClinic = from === SenderValue.doctor || sender === 'doctor';
  return isFromClinic ? 'secretary' : 'patient';
}

export const clinicMessagePresentation: MessagePresentation = {
  profileExtractor(message) {
    if (message.msgtype === 'advertisement' || message.from === SenderValue.server) return 'server';
    return message.msgtype === 'session' ? 'doctor' : getSecretaryOrPatient(message);
  },
  bubbleExtractor: createBubbleGetter({
    ...consultationBubbles,
    advertisement: BubbleAdvertisement,
    pxbill: BubbleBill,
  }),
};

export const RequestChatExtractors: MessagePresentation = {
  profileExtractor: getSecretaryOrPatient,
  bubbleExtractor: createBubbleGetter(requestBubbles),
};

export const consultationMessagePresentation: MessagePresentation = {
  profileExtractor({ userid, from, sender }) {
    const isFrom = (senderValue: number) => String(from) === String(senderValue);
    if (userid === SessionUserIds.doctor || isFrom(SenderValue.doctor)) return 'doctor';
    if (userid === SessionUserIds.patient || isFrom(SenderValue.patient)) return 'patient';
    // Other people can join the consultation. Their profiles are stored by user id.
    return userid || sender;
  },
  bubbleExtractor: createBubbleGetter({ ...consultationBubbles, text: BubbleCombinedMessage }),
};
