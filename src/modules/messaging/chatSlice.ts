import { type ActionsOf, createReducer } from '@/core/store/createReducer';
import { mergeEntries } from '@/core/store/lazyEntries';

import type { ChatItem } from './chatItem';
import { mergeMessage, mergeOlderPage } from './mergeMessages';

/** The messages of each channel, the newest first. */
export type Conversations = Record<string, ChatItem[]>;

export type ChatState = {
  chatItems: Conversations;
  /** When the newest page of each channel was last fetched, in milliseconds. */
  lastFetch: Record<string, number | null>;
  /** The time of the last message of each patient record, by token. The socket sends these times. */
  lastTimestamp: Record<string, string | number | null>;
};

const initialState: ChatState = {
  chatItems: {},
  lastFetch: {},
  lastTimestamp: {},
};

const createFetchTimes = (conversations: Conversations) =>
  Object.fromEntries(Object.keys(conversations).map((channel) => [channel, Date.now()]));

export const Chat = {
  /**
   * Replaces all messages of the given channels. `getMessages` merges a fetched page with the stored messages first.
   */
  updateChatItems: (
    payload: Conversations,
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

/** Returns the same state if no channel has changed. */
function replaceMessages(state: ChatState, conversations: Conversations): ChatState {
  const isUnchanged = Object.entries(conversations).every(
    ([channel, messages]) => state.chatItems[channel] === messages,
  );
  return isUnchanged ? state : { ...state, chatItems: mergeEntries(state.chatItems, conversations) };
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
    const conversations: Conversations = {};
    for (const [channel, { messages }] of Object.entries(payload)) {
      if (messages.length) conversations[channel] = mergeOlderPage(state.chatItems[channel] ?? [], messages);
    }
    return replaceMessages(state, conversations);
  },
  'chat/update_timestamp_multiple': (state, { payload }) => ({
    ...state,
    lastTimestamp: { ...state.lastTimestamp, ...payload },
  }),
  'profiles/update__tokenData': (state, { token }) => ({
    ...state,
    lastFetch: { [token]: null, ...state.lastFetch },
    lastTimestamp: { [token]: null, ...state.lastTimestamp },
  }),
});
