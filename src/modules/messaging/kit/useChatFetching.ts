import { useRef } from 'react';

import { utc_isOverXMinutes } from '@/core/dates/staleness';
import { useQuery } from '@/core/reading/useQuery';
import { withCrashReport } from '@/core/requests/parseResponse';
import { isOutage } from '@/core/requests/RequestFailure';
import { store } from '@/core/store/store';
import { useOnReconnect } from '@/modules/realtime/SocketContext';

import { getMessageTime, isUnsent } from '../chatItem';
import { LOGCRASH_TAGS } from '../constants';
import { type ChatReference, getMessages, getStoreKey } from '../service';

/** For this time after its screen has opened, a chat only shows that it is loading. */
export const screenOpeningDelayMs = 600;

type Options = {
  /** The first fetch starts when this becomes true. */
  enabled: boolean;
  refetchOnReconnectAndFocus: boolean;
};

/** Fetches the newest messages of a chat. Later messages arrive through the socket. */
export function useNewestMessages(chat: ChatReference, { enabled, refetchOnReconnectAndFocus }: Options) {
  const logTag = chat.type === 'order' ? LOGCRASH_TAGS.ORDER_SCREEN : LOGCRASH_TAGS.SCREEN;
  const newestPageQuery = useQuery(() => withCrashReport(logTag, getMessages(chat)), [logTag, chat], {
    enabled,
    refetchOnFocus: refetchOnReconnectAndFocus,
  });
  useOnReconnect(() => {
    if (refetchOnReconnectAndFocus) void newestPageQuery.refresh();
  });

  const lastManualRefreshRef = useRef(0);
  const hasRefreshFailed = newestPageQuery.failure !== undefined;
  const handleManualRefresh = async () => {
    const wasJustRefreshedManually = !utc_isOverXMinutes(lastManualRefreshRef.current, 1);
    if (wasJustRefreshedManually && !hasRefreshFailed) return;
    const newestMessages = await newestPageQuery.refresh();
    if (newestMessages) lastManualRefreshRef.current = Date.now();
  };
  const hasOutage = hasRefreshFailed && isOutage(newestPageQuery.failure);
  return {
    /** Whether the first fetch has finished, successfully or not. */
    isSettled: newestPageQuery.isSettled,
    /**
     * False while messages can be missing: until the first fetch has finished, and during an outage. If the back end
     * rejects the request, a retry would fail too, so there is nothing to wait for.
     */
    canMarkAsRead: newestPageQuery.isSettled && !hasOutage,
    refreshSilently: newestPageQuery.refreshSilently,
    /** Props for `Chat`. */
    chatProps: { refreshing: newestPageQuery.isBusy, hasRefreshFailed, onRefresh: handleManualRefresh },
  };
}

function findOldestSentMessage(channel: string) {
  const messagesNewestFirst = store.getState().Chat.chatItems[channel];
  // The next page ends at this message. If it ended at an old unsent message, newer messages could be missing.
  return messagesNewestFirst?.findLast((message) => !isUnsent(message));
}

/** Fetches the messages before the oldest stored message into the store. `pageEndTime` is the time of that message. */
async function fetchOlderPage(chat: ChatReference): Promise<{ pageEndTime: number }> {
  const oldestMessage = findOldestSentMessage(getStoreKey(chat));
  if (oldestMessage) await getMessages(chat, { oldestStoredMessage: oldestMessage });
  return { pageEndTime: getMessageTime(oldestMessage) };
}

/** Fetches the next page of older messages each time the patient scrolls near the oldest message. */
export function useOlderPages(chat: ChatReference) {
  const channel = getStoreKey(chat);
  // Opening the chat doesn't fetch an older page. Only `onEndReached` does.
  const {
    value: lastPage,
    isBusy,
    hasFailed,
    refresh: fetchNextPage,
  } = useQuery(() => fetchOlderPage(chat), [chat, channel], { enabled: false });
  const onEndReached = () => {
    const hasNewestPage = Boolean(store.getState().Chat.lastFetch[channel]);
    if (!hasNewestPage || isBusy) return;
    // The time is 0 if the chat has no sent messages.
    const oldestTime = getMessageTime(findOldestSentMessage(channel));
    const hasSentMessages = oldestTime > 0;
    // If the last fetch already asked for the messages before this time, it has found none.
    const hasReachedFirstMessage = oldestTime === lastPage?.pageEndTime;
    if (hasSentMessages && !hasReachedFirstMessage) void fetchNextPage();
  };
  return { hasOlderPageFailed: hasFailed, onEndReached };
}
