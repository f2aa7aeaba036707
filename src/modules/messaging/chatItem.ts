/** One message of any conversation, with every field that came. */
export type ChatItem = {
  id?: string | number;
  msgtype?: string;
  /** In order chats. */
  type?: string;
  from?: string | number;
  uploadid?: string;
  channelid?: string;
  /** Given by the phone to what it sends, and echoed by the back end; `refId` in the chat of a call. */
  clientRefId?: string;
  refId?: string;
  sent?: boolean;
  _uploading?: boolean;
  [other: string]: unknown;
};

export const refIdExtractor = ({ clientRefId, refId }: ChatItem): string => clientRefId || refId || '';

/** Made only of fields that never change. Empty for a message that has none of them. */
export function chatItemKeyExtractor(item: ChatItem): string {
  const { msgtype, type, from, id, uploadid, channelid } = item;
  if (id === undefined && refIdExtractor(item)) return refIdExtractor(item);
  const kind = msgtype || type;
  if (uploadid) return [kind, uploadid].join('|');
  if (kind === 'session' && channelid) return [kind, channelid].join('|');
  return id === undefined ? '' : [kind, from, id].join('|');
}

/** Whether they are two copies of one message, such as the phone's and the back end's. */
export const isSameMessage = (one: ChatItem, other: ChatItem): boolean =>
  [refIdExtractor, chatItemKeyExtractor].some((keyOf) => keyOf(one) && keyOf(one) === keyOf(other));
