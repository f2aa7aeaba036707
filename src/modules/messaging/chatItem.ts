import { toInstant } from '@/core/dates/instants';
import type { Infer } from '@/core/schemas/schema';

import { orderChannelPrefix } from './channels';
import { OrderSenderValue, SenderValue, SessionUserIds } from './constants';
import type { chatItemSchema } from './schemas';

/** A message of any chat, with all fields that the back end has sent. */
export type ChatItem = Infer<typeof chatItemSchema> & {
  /** False for a message that the patient has written, until the back end confirms that it has saved the message. */
  sent?: boolean;
  /** True for a message with a file, until the file is uploaded. */
  _uploading?: boolean;
  /** The time at which sending failed, in milliseconds. If only the response was lost, the message has arrived. */
  failedAt?: number;
  [otherField: string]: unknown;
};

/** Returns the id that the phone has given to the message. */
export const refIdExtractor = ({ clientRefId, refId }: ChatItem): string => clientRefId || refId || '';

/** Messages of order chats have the field `type` instead of `msgtype`. */
export const getMessageType = ({ msgtype, type }: ChatItem) => msgtype || type;

/** Whether the patient has written the message, but the back end hasn't confirmed yet that it has saved the message. */
export const isUnsent = ({ sent }: ChatItem): boolean => sent === false;

export const isFromPatient = ({ from }: ChatItem): boolean =>
  from === SenderValue.patient || from === OrderSenderValue.patient;

/** Creates the key of a message with a file. A clinic can send the same file in several messages. */
function createFileMessageKey(message: ChatItem): string {
  const { id, uploadid, channelid: consultationId, datecreated } = message;
  const messageType = getMessageType(message);
  const fileKey = `${messageType}|${uploadid}|`;
  // In an online consultation, all messages with the same file count as one message.
  if (consultationId != null) return fileKey + consultationId;
  // Each file of the patient has its own `uploadid`, which is enough to identify the message.
  if (isFromPatient(message)) return fileKey;
  // If a clinic sends a file again, the new message has another `datecreated` (attachments) or another `id`.
  const changedField = messageType === 'attachment' ? datecreated : id;
  return fileKey + (changedField ?? '');
}

/** Creates a key that identifies a message. The key is empty if the message has no id of any kind. */
export function chatItemKeyExtractor(message?: ChatItem): string {
  if (!message) return '';
  const { from, id, uploadid, channelid: consultationId } = message;
  const refId = refIdExtractor(message);
  const messageType = getMessageType(message);
  const isConsultationCard = messageType === 'session' && Boolean(consultationId);

  // The back end doesn't always return `refId`, so only use it if there is no `id`.
  if (id === undefined && refId) return refId;
  if (uploadid) return createFileMessageKey(message);
  if (isConsultationCard) return `${messageType}|${consultationId}`;
  return id === undefined ? '' : `${messageType}|${from}|${id}`;
}

/**
 * Returns all keys that identify a message. Two messages with a common key are copies of the same message, for example
 * the phone's copy and the back end's copy.
 */
export const getMessageKeys = (message: ChatItem): string[] =>
  [refIdExtractor(message), chatItemKeyExtractor(message)].filter(Boolean);

/** Creates a `filter` callback that finds the same message in a list, such as the phone's copy of a fetched message. */
export function createSameMessageCheck(message: ChatItem): (otherMessage: ChatItem) => boolean {
  const refId = refIdExtractor(message);
  const key = chatItemKeyExtractor(message);
  // The same id can be a text or a number.
  const textId = String(message.id);
  const numericId = Number(message.id);
  return (otherMessage) => {
    const hasSameRefId = refId !== '' && refIdExtractor(otherMessage) === refId;
    if (hasSameRefId) return true;

    const { id, uploadid, channelid } = otherMessage;
    const hasSameId = id === textId || id === numericId;
    // Without a common `refId`, only copies of a file or a consultation card can have different ids. So compare the ids
    // first, because creating the keys of thousands of messages is slow.
    const canIdsDiffer = Boolean(uploadid || channelid);
    if (!hasSameId && !canIdsDiffer) return false;
    return key !== '' && chatItemKeyExtractor(otherMessage) === key;
  };
}

export const getTypedText = ({ msg, message }: ChatItem): string => String(msg ?? message ?? '');

const dateFieldsByType: Partial<Record<string, 'datecreated' | 'received' | 'start_date'>> = {
  attachment: 'datecreated',
  text: 'received',
  system: 'received',
  file: 'received',
  session: 'start_date',
};

/** Returns the time at which the message was written. */
export function dateExtractor(message?: ChatItem): string | undefined {
  if (!message) return;
  const dateField = dateFieldsByType[message.msgtype ?? ''];
  const dateOfType = dateField && message[dateField];
  return dateOfType || message.date || message.received || message.datecreated || message.createdAt;
}

/** Returns the time at which the message was written, in milliseconds. Returns 0 if the date is missing or invalid. */
export const getMessageTime = (message?: ChatItem): number => toInstant(dateExtractor(message) ?? '').valueOf() || 0;

/**
 * Whether the patient has written the message. In order chats, `from` has other values, so the function needs the
 * channel.
 */
export function isOwnMessage({ from, sender, userid, sent }: ChatItem, channel: string): boolean {
  if (sent === false || sender === 'patient') return true;
  if (userid === SessionUserIds.patient || from === SenderValue.patient) return true;
  return channel.startsWith(orderChannelPrefix) && from === OrderSenderValue.patient;
}

export const isUnread = (unreadCount?: number | null): boolean => (unreadCount ?? 0) > 0;
