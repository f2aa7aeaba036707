import { store } from '@/core/store/store';

import { type ChatItem, createSameMessageCheck, isOwnMessage } from './chatItem';
import { Chat } from './chatSlice';

const findStoredCopies = (message: ChatItem, channel: string): ChatItem[] =>
  store.getState().Chat.chatItems[channel]?.filter(createSameMessageCheck(message)) ?? [];

export const isStored = (message: ChatItem, channel: string): boolean => findStoredCopies(message, channel).length > 0;

/** Whether the back end has confirmed that it has saved a message of the patient. */
export const hasServerCopy = (message: ChatItem, channel: string): boolean =>
  findStoredCopies(message, channel).some(({ sent: isConfirmedByServer }) => isConfirmedByServer);

/**
 * Merges a message with its stored copy in the channel, or adds it as the newest message. Only a new message of another
 * sender increases the unread count.
 */
export function updateOrAddMessage(message?: ChatItem, channel?: string, ignoreUnreadCount?: boolean): void {
  if (!message || !channel) return;
  const keepsUnreadCount = ignoreUnreadCount || isOwnMessage(message, channel) || isStored(message, channel);
  store.dispatch(Chat.updateOrAddMessageItem(message, channel, keepsUnreadCount));
}
