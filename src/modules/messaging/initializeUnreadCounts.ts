import { getCurrentTime } from '@/core/clock';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';

import { createClinicChannel } from './channels';
import { maxUnreadAgeMs, Unread } from './unreadSlice';

/**
 * Marks only the old messages in the clinic chats of `newRecords` as read, so that recent messages count as unread.
 * Call this function when patient records were added to the account, for example because a clinic has accepted an
 * appointment request. Without this call, the first fetch of a chat would mark all its messages as read.
 */
export function initializeUnreadCounts(newRecords: TokenObject[]): void {
  const { lastReadItem } = store.getState().Unread;
  const channels = newRecords.map(({ token }) => createClinicChannel(token));
  const newChannels = channels.filter((channel) => !(channel in lastReadItem));
  if (!newChannels.length) return;
  const readUntilTime = getCurrentTime().valueOf() - maxUnreadAgeMs;
  // The patient has read no message yet, so only `readUntilTime` decides which messages count as read.
  const noMessageKey = '';
  const lastReadItems = Object.fromEntries(newChannels.map((channel) => [channel, noMessageKey]));
  store.dispatch(Unread.markAsRead(lastReadItems, readUntilTime));
}
