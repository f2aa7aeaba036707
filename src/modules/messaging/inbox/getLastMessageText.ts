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
  const content = text || message || msg;
  const textOfType = createTextFromContent(chatItem, content) ?? textsByMessageType.get(msgtype);
  if (textOfType) return textOfType;
  const blankPreview = ' ';
  if (content === undefined) return blankPreview;
  const isText = typeof content !== 'object';
  return isText ? String(content) : 'Unable to read message';
}

/**
 * Creates the text for a referral, an invitation or a message with attachments. Returns `undefined` for other messages,
 * and if the content is invalid.
 */
function createTextFromContent(chatItem: ChatItem, content: unknown): string | undefined {
  switch (chatItem.msgtype) {
    case 'referralinvite': {
      const referral = parseReferral(content);
      return referral && createReferralText(referral);
    }
    case 'apptinvite': {
      const invitation = parseInvitation(content);
      // Unlike the chat, the inbox shows the doctor's name without the suffix.
      return invitation && createInvitationText({ ...invitation, docSuffix: '' });
    }
    case 'message':
      return getAttachmentsText(chatItem);
    default:
      return undefined;
  }
}

function getAttachmentsText({ attachments, from }: ChatItem): string | undefined {
  if (!Array.isArray(attachments) || !attachments.length) return;
  const recipient = from === SenderValue.patient ? '' : ' you';
  return `Sent${recipient} ${attachments.length > 1 ? 'attachments' : 'an attachment'}`;
}
