import { getCurrentTime } from '@/core/clock';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';

import { channelIDCreator } from './channels';
import { maxUnreadAgeMs, Unread } from './unreadSlice';

/**
 * For records that have joined the account since the sign-in, most often by an accepted request: the clinic may have
 * written before their chats are first fetched. Only what they have held for long counts as read.
 */
export function initializeUnreadCounts(records: TokenObject[]): void {
  const { lastReadItem } = store.getState().Unread;
  const channels = records.map(({ token }) => channelIDCreator.combined(token)).filter((id) => !(id in lastReadItem));
  if (!channels.length) return;
  const markers = Object.fromEntries(channels.map((id) => [id, '']));
  store.dispatch(Unread.markAsRead(markers, getCurrentTime().valueOf() - maxUnreadAgeMs));
}
