import { type ActionsOf, reducerOf } from '@/core/store/reducerOf';

import { type ChatItem, isSameMessage } from './chatItem';

export type ChatState = {
  /** By channel, the newest first. */
  chatItems: Record<string, ChatItem[]>;
  lastFetch: Record<string, unknown>;
  lastTimestamp: Record<string, unknown>;
};

const initialState: ChatState = {
  chatItems: {},
  lastFetch: {},
  lastTimestamp: {},
};

/** A message's other copy is looked for only among so many of the newest. */
const mergeWindow = 10;

export const Chat = {
  updateOrAddMessageItem: (message: ChatItem, channel: string, ignoreUnreadCount = false) =>
    ({ type: 'chat/UPDATEORADD__MESSAGEITEM', message, channel, ignoreUnreadCount }) as const,
};

export const chatReducer = reducerOf<ChatState, ActionsOf<typeof Chat>>(initialState, {
  'chat/UPDATEORADD__MESSAGEITEM': (state, { message, channel }) => {
    const known = state.chatItems[channel] ?? [];
    const copy = known.slice(0, mergeWindow).find((item) => isSameMessage(item, message));
    const items = copy ? known.map((item) => (item === copy ? { ...item, ...message } : item)) : [message, ...known];
    return { ...state, chatItems: { ...state.chatItems, [channel]: items } };
  },
});
