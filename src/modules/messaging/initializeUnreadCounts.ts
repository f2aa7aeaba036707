import { getCurrentTime } from '@/core/clock';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';

import { channelIDCreator } from './channels';
import { maxUnreadAgeMs, Unread } from './unreadSlice';

/**
 * Lets recent messages count as unread in the chats of patient records that were added to the account after the
 * sign-in. For example, a clinic may have accepted an appointment request and written to the patient.
 */
export function initializeUnreadCounts(newRecords: TokenObject[]): void {
  const { lastReadItem } = store.getState().Unread;
  const channels = newRecords.map(({ token }) => channelIDCreator.combined(token));
  const newChannels = channels.filter((channel) => !(channel in lastReadItem));
  if (!newChannels.length) return;
  // When a chat without a read marker is fetched for the first time, all its messages count as read. With this marker,
  // only the messages until `readUntilTime` do.
  const emptyReadMarkers = Object.fromEntries(newChannels.map((channel) => [channel, '']));
  const readUntilTime = getCurrentTime().valueOf() - maxUnreadAgeMs;
  store.dispatch(Unread.markAsRead(emptyReadMarkers, readUntilTime));
}
