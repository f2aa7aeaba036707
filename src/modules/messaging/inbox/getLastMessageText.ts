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
  const { msgtype = '', text, message, msg } = chatItem;
  if (hasFailedToSend(chatItem)) return getNotSentText(chatItem);
  if (msgtype === 'session') return parseText(chatItem.channelname) ?? '';

  // Not all messages have their content in the same field.
  const content = text || message || msg;
  // If the content of a referral or invitation is invalid, the end of this function returns a general text.
  const referral = msgtype === 'referralinvite' ? parseReferral(content) : undefined;
  if (referral) return createReferralText(referral);
  const invitation = msgtype === 'apptinvite' ? parseInvitation(content) : undefined;
  if (invitation) {
    // Unlike the chat, the inbox shows the doctor's name without the suffix.
    const invitationWithoutSuffix = { ...invitation, docSuffix: '' };
    return createInvitationText(invitationWithoutSuffix);
  }
  const attachmentsText = msgtype === 'message' ? getAttachmentsText(chatItem) : undefined;
  if (attachmentsText) return attachmentsText;

  const textOfType = textsByMessageType.get(msgtype);
  if (textOfType) return textOfType;
  const isUnknownContent = typeof content === 'object';
  if (isUnknownContent) return 'Unable to read message';
  const blankPreview = ' ';
  return String(content ?? blankPreview);
}

function getAttachmentsText({ attachments, from }: ChatItem): string | undefined {
  if (!Array.isArray(attachments) || !attachments.length) return;
  const recipient = from === SenderValue.patient ? '' : ' you';
  return `Sent${recipient} ${attachments.length > 1 ? 'attachments' : 'an attachment'}`;
}
