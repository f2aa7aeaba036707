import { type ActionsOf, createReducer } from '@/core/store/createReducer';
import { mergeEntries } from '@/core/store/lazyEntries';

import type { ChatItem } from './chatItem';
import { mergeMessage, mergeOlderPage } from './mergeMessages';

/** By channel, the newest first. */
export type Conversations = Record<string, ChatItem[]>;

export type ChatState = {
  chatItems: Conversations;
  /** By channel: when its newest page last came, in milliseconds on the phone's clock. */
  lastFetch: Record<string, number | null>;
  /** By token: the time of its last message, as the socket told it. */
  lastTimestamp: Record<string, string | number | null>;
};

const initialState: ChatState = {
  chatItems: {},
  lastFetch: {},
  lastTimestamp: {},
};

const fetchedNow = (payload: Conversations) => Object.fromEntries(Object.keys(payload).map((id) => [id, Date.now()]));

export const Chat = {
  /** Whole lists, each in place of the stored one. What was fetched goes through `storeNewestPages`. */
  updateChatItems: (
    payload: Conversations,
    lastUpdated = fetchedNow(payload),
    ignoreUnreadCount = false,
    skipDefaultUnread = false,
  ) => ({ type: 'chat/update_chatItems', payload, lastUpdated, ignoreUnreadCount, skipDefaultUnread }) as const,
  updateOrAddMessageItem: (message: ChatItem, channel: string, ignoreUnreadCount = false) =>
    ({ type: 'chat/UPDATEORADD__MESSAGEITEM', message, channel, ignoreUnreadCount }) as const,
  /** An older page of each channel. */
  concatenateChatItems: (payload: Record<string, { messages: ChatItem[] }>) =>
    ({ type: 'chat/CONCATENATE__CHAT_ITEMS', payload }) as const,
  updateLastTimestampMultiple: (payload: ChatState['lastTimestamp']) =>
    ({ type: 'chat/update_timestamp_multiple', payload }) as const,
};

type TokenDetailsCame = { type: 'profiles/update__tokenData'; token: string };

const withLists = (state: ChatState, lists: Conversations): ChatState =>
  Object.entries(lists).every(([channel, items]) => state.chatItems[channel] === items)
    ? state
    : { ...state, chatItems: mergeEntries(state.chatItems, lists) };

export const chatReducer = createReducer<ChatState, ActionsOf<typeof Chat> | TokenDetailsCame>(initialState, {
  'chat/update_chatItems': (state, { payload, lastUpdated }) => ({
    ...withLists(state, payload),
    lastFetch: { ...state.lastFetch, ...lastUpdated },
  }),
  'chat/UPDATEORADD__MESSAGEITEM': (state, { message, channel }) =>
    withLists(state, { [channel]: mergeMessage(state.chatItems[channel] ?? [], message) }),
  'chat/CONCATENATE__CHAT_ITEMS': (state, { payload }) => {
    const lists = Object.entries(payload)
      .filter(([, { messages }]) => messages.length)
      .map(([channel, { messages }]) => [channel, mergeOlderPage(state.chatItems[channel] ?? [], messages)]);
    return withLists(state, Object.fromEntries(lists));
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
