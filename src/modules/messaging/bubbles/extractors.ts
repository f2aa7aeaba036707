import { getFileKind } from '@/modules/files/kinds';

import type { ChatItem } from '../chatItem';
import { SenderValue, SessionUserIds } from '../constants';
import type { Bubble, ChatExtractors } from '../kit/types';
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

/** The component that shows each type of message. */
type BubblesByType = Record<string, Bubble>;

/** The components for the messages in the chat about a new patient's appointment request. */
const requestBubbles: BubblesByType = { message: BubbleCombinedMessage, attachment: BubbleFile };

/** The components for the messages from a clinic or in an online consultation. */
const consultationBubbles: BubblesByType = {
  ...requestBubbles,
  file: BubbleFile,
  // Files with which the patient can order medicines or tests.
  'file medicines': BubblePageTypePrescription,
  'file tests': BubblePageTypeLabTest,
  educ: BubbleEducMaterial,
  'baby-book-health-update': BubbleHealthUpdate,
  session: BubbleSession,
  referralinvite: BubbleReferral,
  apptinvite: BubbleBookingInvite,
};

function createBubbleGetter(bubblesByType: BubblesByType) {
  // Unlike an object, a `Map` has no inherited keys such as "constructor".
  const bubbleComponents = new Map(Object.entries(bubblesByType));
  return ({ msgtype = '', pagetype }: ChatItem) => {
    const { orderableItems } = getFileKind(pagetype);
    // "file medicines" is a file with which the patient can order medicines.
    const typeWithOrderableItems = `${msgtype} ${orderableItems}`;
    return bubbleComponents.get(typeWithOrderableItems) ?? bubbleComponents.get(msgtype);
  };
}

function getSecretaryOrPatient({ from, sender }: ChatItem) {
  // Not all messages name their sender in the same field.
  const isFromClinic = from === SenderValue.doctor || sender === 'doctor';
  return isFromClinic ? 'secretary' : 'patient';
}

/** Finds the sender and the bubble of a message in the chat with a clinic. */
export const CombinedChatExtractors: ChatExtractors = {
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

export const RequestChatExtractors: ChatExtractors = {
  profileExtractor: getSecretaryOrPatient,
  bubbleExtractor: createBubbleGetter(requestBubbles),
};

/** Finds the sender and the bubble of a message in the chat of an online consultation. */
export const SessionChatExtractors: ChatExtractors = {
  profileExtractor({ userid, from, sender }) {
    const isFrom = (senderValue: number) => String(from) === String(senderValue);
    if (userid === SessionUserIds.doctor || isFrom(SenderValue.doctor)) return 'doctor';
    if (userid === SessionUserIds.patient || isFrom(SenderValue.patient)) return 'patient';
    // Other people can join the consultation. Their profiles are stored by user id.
    return userid || sender;
  },
  bubbleExtractor: createBubbleGetter({ ...consultationBubbles, text: BubbleCombinedMessage }),
};
