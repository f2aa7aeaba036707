import { getCurrentTime } from '@/core/clock';

import { type ChatItem, getTypedText, isUnsent } from './chatItem';
import { updateOrAddMessage } from './updateOrAddMessage';

/**
 * The `clientRefId` of each message that is being sent. The chat only renders a message again when the message changes
 * in the store, not when this set changes.
 */
const idsInFlight = new Set<string>();

/** Shows a new message of the patient, dimmed. */
export function showAsSending(message: ChatItem, channel: string): void {
  if (message.clientRefId) idsInFlight.add(message.clientRefId);
  updateOrAddMessage(message, channel);
}

export function showAsFailed(message: ChatItem, channel: string): void {
  idsInFlight.delete(message.clientRefId ?? '');
  updateOrAddMessage({ ...message, sent: false, _uploading: false, failedAt: getCurrentTime().valueOf() }, channel);
}

export const isSending = ({ sent, clientRefId = '' }: ChatItem): boolean =>
  sent === false && idsInFlight.has(clientRefId);

/**
 * Whether a message could not be sent. This includes messages that were being sent when the app closed, because the app
 * doesn't send them again.
 */
export const hasFailedToSend = (message: ChatItem): boolean => isUnsent(message) && !isSending(message);

export const getNotSentText = (message: ChatItem): string => `Not sent: ${getTypedText(message) || 'Attachment'}`;
