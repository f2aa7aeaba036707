import { text as asText } from '@/core/schemas/schema';

import { bookingInviteSchema, createInvitationText, createReferralText, referralSchema } from '../bubbles/invitations';
import type { ChatItem } from '../chatItem';
import { getNotSentText, hasFailedToSend } from '../sendingStatus';

const byKind = new Map([
  ['educ', 'Sent you a file.'],
  ['file', 'Sent you a file.'],
  ['pxbill', 'Sent you a bill'],
  ['attachment', 'Sent you an attachment.'],
  ['link', 'Sent you a link.'],
  ['baby-book-health-update', 'Health Update Form'],
]);

/** One line for the newest message of a chat with a clinic. */
export function getLastMessageText(item: ChatItem): string {
  const { msgtype = '', text, message, msg, attachments, from } = item;
  if (hasFailedToSend(item)) return getNotSentText(item);
  if (msgtype === 'session') return asText(item.channelname) ?? '';
  const content = text || message || msg;
  const referral = msgtype === 'referralinvite' && referralSchema(content);
  if (referral) return createReferralText(referral);
  const invitation = msgtype === 'apptinvite' && bookingInviteSchema(content);
  if (invitation) return createInvitationText({ ...invitation, docSuffix: '' });
  if (msgtype === 'message' && Array.isArray(attachments) && attachments.length) {
    return `Sent${from === 0 ? '' : ' you'} ${attachments.length > 1 ? 'attachments' : 'an attachment'}`;
  }
  return byKind.get(msgtype) ?? (typeof content === 'object' ? 'Unable to read message' : String(content ?? ' '));
}
