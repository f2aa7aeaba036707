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
 * The component for each `msgtype`. Some files have their own component: "file medicines" is the key for prescriptions,
 * and "file tests" for lab requests.
 */
type BubblesByKey = Record<string, Bubble>;

/** The components for the messages in the chat about a new patient's appointment request. */
const requestBubbles: BubblesByKey = { message: BubbleCombinedMessage, attachment: BubbleFile };

/** The components for the messages from a clinic or in an online consultation. */
const consultationBubbles: BubblesByKey = {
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

function createBubbleExtractor(bubblesByKey: BubblesByKey) {
  // Unlike an object, a `Map` has no inherited keys such as "constructor".
  const bubbleComponents = new Map(Object.entries(bubblesByKey));
  return ({ msgtype = '', pagetype }: ChatItem) => {
    const { orderableItems: orderKind } = getFileKind(pagetype);
    const fileComponent = bubbleComponents.get(`${msgtype} ${orderKind}`);
    return fileComponent ?? bubbleComponents.get(msgtype);
  };
}

const getSecretaryOrPatient = ({ from, sender }: ChatItem) =>
  from === SenderValue.doctor || sender === 'doctor' ? 'secretary' : 'patient';

/**
 * Finds the sender and the bubble component of each message in the chat with a clinic. The clinic's messages come from
 * the doctor's virtual secretary. Only the card of an online consultation comes from the doctor.
 */
export const CombinedChatExtractors: ChatExtractors = {
  profileExtractor(message) {
    if (message.msgtype === 'advertisement' || message.from === SenderValue.server) return 'server';
    return message.msgtype === 'session' ? 'doctor' : getSecretaryOrPatient(message);
  },
  bubbleExtractor: createBubbleExtractor({
    ...consultationBubbles,
    advertisement: BubbleAdvertisement,
    pxbill: BubbleBill,
  }),
};

export const RequestChatExtractors: ChatExtractors = {
  profileExtractor: getSecretaryOrPatient,
  bubbleExtractor: createBubbleExtractor(requestBubbles),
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
  bubbleExtractor: createBubbleExtractor({ ...consultationBubbles, text: BubbleCombinedMessage }),
};
