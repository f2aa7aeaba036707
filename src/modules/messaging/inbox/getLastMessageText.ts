import { text as parseText } from '@/core/schemas/schema';

import {
  createInvitationText,
  createReferralText,
  bookingInviteSchema as parseInvitation,
  referralSchema as parseReferral,
} from '../bubbles/invitations';
import type { ChatItem } from '../chatItem';
import { SenderValue } from '../constants';
import { getNotSentText, hasFailedToSend } from '../sendingStatus';

const textsByMessageType = new Map([
  ['educ', 'Sent you a file.'],
  ['file', 'Sent you a file.'],
  ['pxbill', 'Sent you a bill'],
  ['attachment', 'Sent you an attachment.'],
  ['link', 'Sent you a link.'],
  ['baby-book-health-update', 'Health Update Form'],
]);

/** Returns the text that the inbox shows for the newest message of a chat with a clinic. */
export function getLastMessageText(chatItem: ChatItem): string {
  const { msgtype = '', text, message, msg, channelname: consultationName } = chatItem;
  if (hasFailedToSend(chatItem)) return getNotSentText(chatItem);
  const isOnlineConsultation = msgtype === 'session';
  if (isOnlineConsultation) return parseText(consultationName) ?? '';

  // Not all messages have their content in the same field.
  const messageContent = text || message || msg;
  const description = describeMessage(chatItem, messageContent);
  if (description) return description;
  const blankPreview = ' ';
  if (messageContent === undefined) return blankPreview;
  const isTextOrNumber = typeof messageContent !== 'object';
  return isTextOrNumber ? String(messageContent) : 'Unable to read message';
}

/** Returns `undefined` if the inbox has to show the content itself, such as a typed text. */
function describeMessage(message: ChatItem, messageContent: unknown): string | undefined {
  const { msgtype = '' } = message;
  switch (msgtype) {
    case 'message':
      return describeAttachments(message);
    case 'referralinvite': {
      const referral = parseReferral(messageContent);
      return referral && createReferralText(referral);
    }
    case 'apptinvite': {
      const invitation = parseInvitation(messageContent);
      // Unlike the chat, the inbox shows the doctor's name without the suffix.
      return invitation && createInvitationText({ ...invitation, docSuffix: '' });
    }
    default:
      return textsByMessageType.get(msgtype);
  }
}

function describeAttachments({ attachments, from }: ChatItem): string | undefined {
  if (!Array.isArray(attachments) || !attachments.length) return;
  const recipient = from === SenderValue.patient ? '' : ' you';
  return `Sent${recipient} ${attachments.length > 1 ? 'attachments' : 'an attachment'}`;
}
