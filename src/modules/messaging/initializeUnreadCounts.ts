import { getCurrentTime } from '@/core/clock';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';

import { channelIDCreator } from './channels';
import { maxUnreadAgeMs, Unread } from './unreadSlice';

/**
 * Makes recent messages in the clinic chats of `newRecords` count as unread. Call this function when patient records
 * were added to the account, for example because a clinic has accepted an appointment request.
 */
export function initializeUnreadCounts(newRecords: TokenObject[]): void {
  const { lastReadItem } = store.getState().Unread;
  const channels = newRecords.map(({ token }) => channelIDCreator.combined(token));
  const newChannels = channels.filter((channel) => !(channel in lastReadItem));
  if (!newChannels.length) return;
  // Without an entry in `lastReadItem`, the first fetch of a chat would mark all its messages as read.
  const noLastReadItem = '';
  const lastReadItems = Object.fromEntries(newChannels.map((channel) => [channel, noLastReadItem]));
  // Only messages that are older than this time count as read.
  const readUntilTime = getCurrentTime().valueOf() - maxUnreadAgeMs;
  store.dispatch(Unread.markAsRead(lastReadItems, readUntilTime));
}
