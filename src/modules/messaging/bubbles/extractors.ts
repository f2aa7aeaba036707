import { getFileKind } from '@/modules/files/kinds';

import type { ChatItem } from '../chatItem';
import { SenderValue } from '../constants';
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

type Bubbles = Record<string, Bubble>;

const ofRequests: Bubbles = { message: BubbleCombinedMessage, attachment: BubbleFile };

/** By `msgtype`, and for a file also by what can be ordered with it. */
const ofConsultations: Bubbles = {
  ...ofRequests,
  file: BubbleFile,
  'file medicines': BubblePageTypePrescription,
  'file tests': BubblePageTypeLabTest,
  educ: BubbleEducMaterial,
  'baby-book-health-update': BubbleHealthUpdate,
  session: BubbleSession,
  referralinvite: BubbleReferral,
  apptinvite: BubbleBookingInvite,
};

function bubbleFrom(bubbles: Bubbles) {
  const known = new Map(Object.entries(bubbles));
  return ({ msgtype = '', pagetype }: ChatItem) =>
    known.get(`${msgtype} ${getFileKind(pagetype).orders}`) ?? known.get(msgtype);
}

const clinicOrPatient = ({ from, sender }: ChatItem) =>
  from === SenderValue.doctor || sender === 'doctor' ? 'secretary' : 'patient';

/** All that a clinic writes comes from the doctor's virtual secretary; only a call is the doctor's own. */
export const CombinedChatExtractors: ChatExtractors = {
  profileExtractor(message) {
    if (message.msgtype === 'advertisement' || message.from === SenderValue.server) return 'server';
    return message.msgtype === 'session' ? 'doctor' : clinicOrPatient(message);
  },
  bubbleExtractor: bubbleFrom({ ...ofConsultations, advertisement: BubbleAdvertisement, pxbill: BubbleBill }),
};

export const RequestChatExtractors: ChatExtractors = {
  profileExtractor: clinicOrPatient,
  bubbleExtractor: bubbleFrom(ofRequests),
};

export const SessionChatExtractors: ChatExtractors = {
  profileExtractor({ userid, from, sender }) {
    if (userid === '100' || String(from) === '1') return 'doctor';
    return userid === '200' || String(from) === '0' ? 'patient' : userid || sender;
  },
  bubbleExtractor: bubbleFrom({ ...ofConsultations, text: BubbleCombinedMessage }),
};
