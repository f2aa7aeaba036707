import { store } from '@/core/store/store';

import type { ChatItem } from './chatItem';
import { Chat } from './chatSlice';

/** Lays a message over its earlier copy in the channel, or puts it in front. */
export function updateOrAddMessage(message?: ChatItem, channel?: string, ignoreUnreadCount?: boolean): void {
  if (message && channel) store.dispatch(Chat.updateOrAddMessageItem(message, channel, ignoreUnreadCount));
}
