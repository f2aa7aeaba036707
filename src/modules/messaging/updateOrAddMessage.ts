import { store } from '@/core/store/store';

import { type ChatItem, isCopyOf, isOwnMessage } from './chatItem';
import { Chat } from './chatSlice';

export const isStored = (message: ChatItem, channel: string): boolean =>
  store.getState().Chat.chatItems[channel]?.some(isCopyOf(message)) ?? false;

/** Lays a message over its earlier copy in the channel, or puts it in front. Only a new one can count as unread. */
export function updateOrAddMessage(message?: ChatItem, channel?: string, ignoreUnreadCount?: boolean): void {
  if (!message || !channel) return;
  const isRead = ignoreUnreadCount || isOwnMessage(message, channel) || isStored(message, channel);
  store.dispatch(Chat.updateOrAddMessageItem(message, channel, isRead));
}
