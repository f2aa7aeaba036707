import type { Context } from 'hono';

import { toISO } from '../../clock.ts';
import { SeededRandom } from '../../random.ts';
import type { Sandbox } from '../../sandbox.ts';
import { socketFeature } from '../realtime/realtime.ts';

export type Message = { id?: string; date: string; [field: string]: unknown };

/**
 * What a chat belongs to: a patient record, a booking request, an order or a video call ("session"). The chat's id is
 * the token of the record, the id of the request or order, or the channel of the call.
 */
type ChatType = 'record' | 'request' | 'order' | 'session';

/**
 * A function that returns messages for the chat of a patient record. Other features use such functions to show data
 * such as bills in the chat.
 */
type MessageSource = (recordToken: string) => Message[];

/** Values of `from` in chats with clinics. */
export const chatSenders = { patient: 0, clinic: 1 };

/** Values of `from` in chats about orders. The partner is the pharmacy or the laboratory. */
export const orderChatSenders = { partner: '0', patient: '1' };

const pageSize = 20;

export function chatStoreFeature(sandbox: Sandbox) {
  const messagesByChat = new Map<string, Message[]>();
  const messageSources: MessageSource[] = [];
  const random = new SeededRandom('messages');

  const getChatKey = (chatType: ChatType, chatID: string) => `${chatType} ${chatID}`;

  /** Returns the messages of a chat, newest first. */
  function getMessages(chatType: ChatType, chatID: string): Message[] {
    const messagesFromSources =
      chatType === 'record' ? messageSources.flatMap((getSourceMessages) => getSourceMessages(chatID)) : [];
    const storedMessages = messagesByChat.get(getChatKey(chatType, chatID)) ?? [];
    const allMessages = [...messagesFromSources, ...storedMessages];
    // Sorting keeps the order of messages with equal dates. Reverse the list first, so that the message that was added
    // last comes first.
    return allMessages.reverse().sort((a, b) => b.date.localeCompare(a.date));
  }

  sandbox.getFeature(socketFeature).setLastMessageGetter(({ token }) => {
    const [lastMessage] = getMessages('record', token);
    return lastMessage && Date.parse(lastMessage.date);
  });

  return {
    getMessages,

    /** Stores a message. If the app sends the same message twice, returns the message that is already stored. */
    add(chatType: ChatType, chatID: string, fields: Record<string, unknown>, time = sandbox.clock.now()): Message {
      const chatKey = getChatKey(chatType, chatID);
      const storedMessages = messagesByChat.get(chatKey) ?? [];
      messagesByChat.set(chatKey, storedMessages);

      const getClientID = ({ clientRefId, refId }: Record<string, unknown>) => clientRefId ?? refId;
      const clientID = getClientID(fields);
      const existingMessage = clientID
        ? storedMessages.find((message) => getClientID(message) === clientID)
        : undefined;
      if (existingMessage) return existingMessage;

      const newMessage = { ...fields, id: random.createId(), date: toISO(time) };
      storedMessages.push(newMessage);
      return newMessage;
    },

    /**
     * Returns one page of the messages in a chat, newest first. With `lasttimestamp` in the query, omits newer
     * messages.
     */
    getPage(context: Context, chatType: ChatType, chatID: string): Message[] {
      const latestTime = Number(context.req.query('lasttimestamp')) || Number.POSITIVE_INFINITY;
      const messagesUntilThen = getMessages(chatType, chatID).filter(({ date }) => Date.parse(date) <= latestTime);
      return messagesUntilThen.slice(0, pageSize);
    },

    addMessageSource(messageSource: MessageSource): void {
      messageSources.push(messageSource);
    },
  };
}
