import { store } from '@/core/store/store';

import { type ChatItem, createCopyCheck, isOwnMessage } from './chatItem';
import { Chat } from './chatSlice';

const copiesOf = (message: ChatItem, channel: string): ChatItem[] =>
  store.getState().Chat.chatItems[channel]?.filter(createCopyCheck(message)) ?? [];

export const isStored = (message: ChatItem, channel: string): boolean => copiesOf(message, channel).length > 0;

/** Whether the back end's copy of an own message has come. */
export const hasServerCopy = (message: ChatItem, channel: string): boolean =>
  copiesOf(message, channel).some(({ sent }) => sent);

/** Lays a message over its earlier copy in the channel, or puts it in front. Only a new one can count as unread. */
export function updateOrAddMessage(message?: ChatItem, channel?: string, ignoreUnreadCount?: boolean): void {
  if (!message || !channel) return;
  const isRead = ignoreUnreadCount || isOwnMessage(message, channel) || isStored(message, channel);
  store.dispatch(Chat.updateOrAddMessageItem(message, channel, isRead));
}
