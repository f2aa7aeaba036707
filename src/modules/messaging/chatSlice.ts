import { type ActionsOf, createReducer } from '@/core/store/createReducer';
import { mergeEntries } from '@/core/store/lazyEntries';

import type { ChatItem } from './chatItem';
import { mergeMessage, mergeOlderPage } from './mergeMessages';

/** The messages of each channel, the newest first. */
export type MessagesByChannel = Record<string, ChatItem[]>;

export type ChatState = {
  chatItems: MessagesByChannel;
  /** When each chat's newest messages were last fetched, in milliseconds. */
  lastFetch: Record<string, number | null>;
  /**
   * The time of the last message for each patient record (a patient's data at one doctor), by the record's token. The
   * socket sends these times.
   */
  lastTimestamp: Record<string, string | number | null>;
};

const initialState: ChatState = {
  chatItems: {},
  lastFetch: {},
  lastTimestamp: {},
};

const createFetchTimes = (messagesByChannel: MessagesByChannel) =>
  Object.fromEntries(Object.keys(messagesByChannel).map((channel) => [channel, Date.now()]));

export const Chat = {
  /**
   * Replaces all stored messages of the given channels, so `payload` must contain the messages to keep too.
   *
   * - `lastUpdated`: when each channel was fetched.
   * - `ignoreUnreadCount`: new messages don't change the unread count.
   * - `skipDefaultUnread`: in a new channel, the messages count as unread. By default, they count as read.
   */
  updateChatItems: (
    payload: MessagesByChannel,
    lastUpdated = createFetchTimes(payload),
    ignoreUnreadCount = false,
    skipDefaultUnread = false,
  ) => ({ type: 'chat/update_chatItems', payload, lastUpdated, ignoreUnreadCount, skipDefaultUnread }) as const,
  updateOrAddMessageItem: (message: ChatItem, channel: string, ignoreUnreadCount = false) =>
    ({ type: 'chat/UPDATEORADD__MESSAGEITEM', message, channel, ignoreUnreadCount }) as const,
  /** Adds a page of older messages to each of the given channels. */
  concatenateChatItems: (payload: Record<string, { messages: ChatItem[] }>) =>
    ({ type: 'chat/CONCATENATE__CHAT_ITEMS', payload }) as const,
  updateLastTimestampMultiple: (payload: ChatState['lastTimestamp']) =>
    ({ type: 'chat/update_timestamp_multiple', payload }) as const,
};

type UpdateTokenDataAction = { type: 'profiles/update__tokenData'; token: string };

function replaceMessages(state: ChatState, messagesByChannel: MessagesByChannel): ChatState {
  const isUnchanged = Object.entries(messagesByChannel).every(
    ([channel, messages]) => state.chatItems[channel] === messages,
  );
  return isUnchanged ? state : { ...state, chatItems: mergeEntries(state.chatItems, messagesByChannel) };
}

export const chatReducer = createReducer<ChatState, ActionsOf<typeof Chat> | UpdateTokenDataAction>(initialState, {
  'chat/update_chatItems': (state, { payload, lastUpdated }) => ({
    ...replaceMessages(state, payload),
    lastFetch: { ...state.lastFetch, ...lastUpdated },
  }),
  'chat/UPDATEORADD__MESSAGEITEM': (state, { message, channel }) => {
    const mergedMessages = mergeMessage(state.chatItems[channel] ?? [], message);
    return replaceMessages(state, { [channel]: mergedMessages });
  },
  'chat/CONCATENATE__CHAT_ITEMS': (state, { payload }) => {
    const messagesByChannel: MessagesByChannel = {};
    for (const [channel, { messages }] of Object.entries(payload)) {
      if (messages.length) messagesByChannel[channel] = mergeOlderPage(state.chatItems[channel] ?? [], messages);
    }
    return replaceMessages(state, messagesByChannel);
  },
  'chat/update_timestamp_multiple': (state, { payload }) => ({
    ...state,
    lastTimestamp: { ...state.lastTimestamp, ...payload },
  }),
  // Only add `null` if the record has no stored times yet.
  'profiles/update__tokenData': (state, { token }) => ({
    ...state,
    lastFetch: { [token]: null, ...state.lastFetch },
    lastTimestamp: { [token]: null, ...state.lastTimestamp },
  }),
});
