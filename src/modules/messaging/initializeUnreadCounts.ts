import { getCurrentTime } from '@/core/clock';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';

import { channelIDCreator } from './channels';
import { maxUnreadAgeMs, Unread } from './unreadSlice';

/**
 * Prepares the unread counts of patient records that were added to the account after the sign-in, for example because a
 * clinic has accepted an appointment request. Normally, all messages count as read when a chat is fetched for the first
 * time. But the clinic of a new record may have just written to the patient, so only old messages of this clinic count
 * as read.
 */
export function initializeUnreadCounts(newRecords: TokenObject[]): void {
  const { lastReadItem } = store.getState().Unread;
  const channels = newRecords.map(({ token }) => channelIDCreator.combined(token));
  const newChannels = channels.filter((channel) => !(channel in lastReadItem));
  if (!newChannels.length) return;
  const emptyReadMarkers = Object.fromEntries(newChannels.map((channel) => [channel, '']));
  const readUntilTime = getCurrentTime().valueOf() - maxUnreadAgeMs;
  store.dispatch(Unread.markAsRead(emptyReadMarkers, readUntilTime));
}
