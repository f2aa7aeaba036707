import { toInstant } from '@/core/dates/instants';
import type { Infer } from '@/core/schemas/schema';

import { channelIDCreator } from './channels';
import { OrderSenderValue, SenderValue } from './constants';
import type { chatItemSchema } from './schemas';

/** One message of any conversation, with every field that came. */
export type ChatItem = Infer<typeof chatItemSchema> & {
  /** False until the back end's copy of an own message has come. */
  sent?: boolean;
  _uploading?: boolean;
  /** When the phone gave up sending it, in milliseconds. Only its answer may have been lost. */
  failedAt?: number;
  [other: string]: unknown;
};

export const refIdExtractor = ({ clientRefId, refId }: ChatItem): string => clientRefId || refId || '';

/** An order's chat has it under another name. */
export const getMessageType = ({ msgtype, type }: ChatItem) => msgtype || type;

export const isFromPatient = ({ from }: ChatItem): boolean =>
  from === SenderValue.patient || from === OrderSenderValue.patient;

/** Tells apart the times that one file is shared. The patient's own is a new upload each time, and needs nothing. */
function occasionOf(item: ChatItem) {
  const { id, channelid, datecreated } = item;
  if (isFromPatient(item)) return channelid ?? '';
  return channelid ?? (getMessageType(item) === 'attachment' ? datecreated : id) ?? '';
}

/** Made only of fields that never change. Empty for a message that has none of them. */
export function chatItemKeyExtractor(item?: ChatItem): string {
  if (!item) return '';
  const { from, id, uploadid, channelid } = item;
  if (id === undefined && refIdExtractor(item)) return refIdExtractor(item);
  const kind = getMessageType(item);
  if (uploadid) return `${kind}|${uploadid}|${occasionOf(item)}`;
  if (kind === 'session' && channelid) return `${kind}|${channelid}`;
  return id === undefined ? '' : `${kind}|${from}|${id}`;
}

/** What a message is known by. Two that share one of these are copies of one, such as the phone's and the back end's. */
export const getMessageKeys = (item: ChatItem): string[] =>
  [refIdExtractor(item), chatItemKeyExtractor(item)].filter(Boolean);

export function createCopyCheck(message: ChatItem): (other: ChatItem) => boolean {
  const names = getMessageKeys(message);
  const [ref, id, numericID] = [refIdExtractor(message), String(message.id), Number(message.id)];
  return (other) => {
    if (ref && (other.clientRefId || other.refId) === ref) return true;
    // A chat may hold thousands: plain messages are passed over by their ids, without building a key for each.
    const mayShareKey = other.uploadid || other.channelid || other.id === id || other.id === numericID;
    return Boolean(mayShareKey) && names.includes(chatItemKeyExtractor(other));
  };
}

/** What the patient wrote. */
export const getTypedText = ({ msg, message }: ChatItem): string => String(msg ?? message ?? '');

const ownDates: Partial<Record<string, 'datecreated' | 'received' | 'start_date'>> = {
  attachment: 'datecreated',
  text: 'received',
  system: 'received',
  file: 'received',
  session: 'start_date',
};

/** When a message was written, in every kind of chat. */
export function dateExtractor(item?: ChatItem): string | undefined {
  if (!item) return;
  const own = ownDates[item.msgtype ?? ''];
  return (own && item[own]) || item.date || item.received || item.datecreated || item.createdAt;
}

/** The same in milliseconds; 0 where it can't be told. */
export const getMessageTime = (item?: ChatItem): number => toInstant(dateExtractor(item) ?? '').valueOf() || 0;

const orderChannels = channelIDCreator.order().slice(0, -1);

export function isOwnMessage({ from, sender, userid, sent }: ChatItem, channel: string): boolean {
  if (sent === false || sender === 'patient' || userid === '200' || from === SenderValue.patient) return true;
  return channel.startsWith(orderChannels) && from === OrderSenderValue.patient;
}

export const isUnread = (count?: number | null): boolean => (count ?? 0) > 0;
