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

/**
 * The component for each `msgtype`. Some files have their own component: "file medicines" is for files with which the
 * patient can order medicines, and "file tests" for files with which the patient can order tests.
 */
type BubblesByType = Record<string, Bubble>;

/** The components for the messages in the chat about a new patient's appointment request. */
const requestBubbles: BubblesByType = { message: BubbleCombinedMessage, attachment: BubbleFile };

/** The components for the messages from a clinic or in an online consultation. */
const consultationBubbles: BubblesByType = {
  ...requestBubbles,
  file: BubbleFile,
  'file medicines': BubblePageTypePrescription,
  'file tests': BubblePageTypeLabTest,
  educ: BubbleEducMaterial,
  'baby-book-health-update': BubbleHealthUpdate,
  session: BubbleSession,
  referralinvite: BubbleReferral,
  apptinvite: BubbleBookingInvite,
};

/** Creates a function that returns the component for a message. */
function createBubbleGetter(bubblesByType: BubblesByType) {
  // Unlike an object, a `Map` has no inherited keys such as "constructor".
  const bubbleComponents = new Map(Object.entries(bubblesByType));
  return ({ msgtype = '', pagetype }: ChatItem) => {
    // What the patient can order with the file, such as "medicines".
    const { orderableItems: orderType } = getFileKind(pagetype);
    return bubbleComponents.get(`${msgtype} ${orderType}`) ?? bubbleComponents.get(msgtype);
  };
}

function getSecretaryOrPatient({ from, sender }: ChatItem) {
  // Not all messages name their sender in the same field.
  const isFromClinic = from === SenderValue.doctor || sender === 'doctor';
  return isFromClinic ? 'secretary' : 'patient';
}

/**
 * Finds the sender and the bubble component of each message in the chat with a clinic. The clinic's messages come from
 * the doctor's virtual secretary. Only the card of an online consultation comes from the doctor.
 */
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

/**
 * Finds the sender and the bubble component of each message in the chat of an online consultation. Besides the doctor
 * and the patient, other people can take part. The id of such a participant is the key of their profile.
 */
export const SessionChatExtractors: ChatExtractors = {
  profileExtractor({ userid, from, sender }) {
    const isFrom = (senderValue: number) => String(from) === String(senderValue);
    if (userid === SessionUserIds.doctor || isFrom(SenderValue.doctor)) return 'doctor';
    if (userid === SessionUserIds.patient || isFrom(SenderValue.patient)) return 'patient';
    return userid || sender;
  },
  bubbleExtractor: createBubbleGetter({ ...consultationBubbles, text: BubbleCombinedMessage }),
};
