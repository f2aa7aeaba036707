import {
  anything,
  id,
  instant,
  listOf,
  number,
  objectOf,
  optional,
  type Schema,
  text,
  textOrNumber,
} from '@/core/schemas/schema';

const messageFields = {
  id: optional(textOrNumber),
  msgtype: optional(text),
  /** In order chats. */
  type: optional(text),
  /** The number 0 and the text "0" are different senders. */
  from: optional(textOrNumber),
  sender: optional(text),
  userid: optional(id),
  /** The words, or for some kinds a record or its JSON text. */
  msg: optional(anything),
  date: optional(instant),
  received: optional(instant),
  datecreated: optional(instant),
  createdAt: optional(instant),
  start_date: optional(instant),
  token: optional(id),
  requesttoken: optional(id),
  channelid: optional(id),
  orderid: optional(id),
  uploadid: optional(id),
  pagetype: optional(text),
  /** Given by the phone to what it sends, and echoed by the back end; `refId` in the chat of a call. */
  clientRefId: optional(id),
  refId: optional(id),
};

export const chatItemSchema = objectOf(messageFields);
export const messagesResponseSchema = listOf(chatItemSchema);

const sent = objectOf({ ...messageFields, result: optional(number) });

/** The back end's copy of what was sent. A negative result is a refusal. */
export const sentResponseSchema: typeof sent = (given) => {
  const copy = sent(given);
  return (copy?.result ?? 0) < 0 ? undefined : copy;
};

/** For a `msg` that should be a record: it may come as one or as its JSON text. */
export const valueOrJson =
  <Value>(shape: Schema<Value>): Schema<Value> =>
  (given) => {
    try {
      return shape(typeof given === 'string' ? JSON.parse(given) : given);
    } catch {
      return undefined;
    }
  };
