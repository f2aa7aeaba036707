import { getCurrentTime } from '@/core/clock';

import { type ChatItem, getTypedText } from './chatItem';
import { updateOrAddMessage } from './updateOrAddMessage';

/** By `clientRefId`: the own messages that are on their way. */
const underway = new Set<string>();

/** Shows an own message, dimmed. */
export function showAsSending(message: ChatItem, channel: string): void {
  if (message.clientRefId) underway.add(message.clientRefId);
  updateOrAddMessage(message, channel);
}

export function showAsFailed(message: ChatItem, channel: string): void {
  underway.delete(message.clientRefId ?? '');
  updateOrAddMessage({ ...message, sent: false, _uploading: false, failedAt: getCurrentTime().valueOf() }, channel);
}

export const isSending = ({ sent, clientRefId = '' }: ChatItem): boolean => sent === false && underway.has(clientRefId);

/** Nothing is sent again, so what was on its way when the app closed is lost, too. */
export const hasFailedToSend = (message: ChatItem): boolean => message.sent === false && !isSending(message);

export const getNotSentText = (message: ChatItem): string => `Not sent: ${getTypedText(message) || 'Attachment'}`;
