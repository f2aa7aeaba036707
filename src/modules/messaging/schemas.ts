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
  /** The type of a message in an order chat. Other chats have the type in `msgtype`. */
  type: optional(text),
  /** The number 0 and the text "0" are different senders. */
  from: optional(textOrNumber),
  sender: optional(text),
  userid: optional(id),
  /** The text of the message. For some message types, an object or its JSON text. */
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
  /** The id that the phone gives to a new message. The back end returns this id with its copy of the message. */
  clientRefId: optional(id),
  /** Replaces `clientRefId` in the chat of an online consultation. */
  refId: optional(id),
};

export const chatItemSchema = objectOf(messageFields);
export const messagesResponseSchema = listOf(chatItemSchema);

const sentMessageSchema = objectOf({ ...messageFields, result: optional(number) });

/** The back end's copy of a sent message. If `result` is negative, the back end has rejected the message. */
export const sentResponseSchema: typeof sentMessageSchema = (input) => {
  const sentMessage = sentMessageSchema(input);
  const isMessageRejected = (sentMessage?.result ?? 0) < 0;
  return isMessageRejected ? undefined : sentMessage;
};

/** Creates a schema for a value that can be an object or its JSON text, such as the `msg` of a message. */
export const objectOrJson =
  <Value>(schema: Schema<Value>): Schema<Value> =>
  (input) => {
    try {
      const value = typeof input === 'string' ? JSON.parse(input) : input;
      return schema(value);
    } catch {
      return undefined;
    }
  };
