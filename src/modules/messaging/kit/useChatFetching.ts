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

/** For this time after opening, a chat only shows that it is loading. */
export const openingDelayMs = 600;

type Options = {
  /** The first fetch starts when this becomes true. */
  enabled: boolean;
  /** Whether to fetch the messages again after a reconnect, and when the screen regains focus. */
  canGetNewMessages: boolean;
};

/** Fetches the newest messages of a chat. Later messages arrive through the socket. */
export function useNewestMessages(chat: ChatReference, { enabled, canGetNewMessages }: Options) {
  const logTag = chat.type === 'order' ? LOGCRASH_TAGS.ORDER_SCREEN : LOGCRASH_TAGS.SCREEN;
  const newestPageQuery = useQuery(() => withCrashReport(logTag, getMessages(chat)), [logTag, chat], {
    enabled,
    refetchOnFocus: canGetNewMessages,
  });
  useOnReconnect(() => {
    if (canGetNewMessages) void newestPageQuery.refresh();
  });

  const lastRefreshTimeRef = useRef(0);
  const hasRefreshFailed = newestPageQuery.failure !== undefined;
  const handleManualRefresh = async () => {
    const wasRefreshedRecently = !utc_isOverXMinutes(lastRefreshTimeRef.current, 1);
    const isUpToDate = wasRefreshedRecently && !hasRefreshFailed;
    if (isUpToDate) return;
    const newestMessages = await newestPageQuery.refresh();
    if (newestMessages) lastRefreshTimeRef.current = Date.now();
  };
  // Unlike an outage, a rejection is final: the back end won't return any new messages.
  const canLackNewMessages = hasRefreshFailed && isOutage(newestPageQuery.failure);
  return {
    /** Whether the first fetch has finished, successfully or not. */
    isSettled: newestPageQuery.isSettled,
    canMarkAsRead: newestPageQuery.isSettled && !canLackNewMessages,
    refreshSilently: newestPageQuery.refreshSilently,
    /** Props for `Chat`. */
    chatProps: { refreshing: newestPageQuery.isBusy, hasRefreshFailed, onRefresh: handleManualRefresh },
  };
}

function findOldestSentMessage(channel: string) {
  const messagesNewestFirst = store.getState().Chat.chatItems[channel];
  // Fetching the page before an unsent message could skip messages that aren't stored yet.
  return messagesNewestFirst?.findLast((message) => !isUnsent(message));
}

/**
 * Fetches the messages before the oldest stored message, and saves them in the store. Returns the time of the message
 * that was the oldest one before the fetch.
 */
async function fetchOlderPage(chat: ChatReference): Promise<{ oldestTimeBeforeFetch: number }> {
  const oldestMessage = findOldestSentMessage(getStoreKey(chat));
  if (oldestMessage) await getMessages(chat, { oldestStoredMessage: oldestMessage });
  return { oldestTimeBeforeFetch: getMessageTime(oldestMessage) };
}

/** Fetches the next page of older messages each time the patient scrolls near the oldest message. */
export function useOlderPages(chat: ChatReference) {
  const channel = getStoreKey(chat);
  // Opening the chat doesn't fetch an older page. Only `onEndReached` does.
  const olderPageQuery = useQuery(() => fetchOlderPage(chat), [chat, channel], { enabled: false });
  const onEndReached = () => {
    const hasNewestPage = Boolean(store.getState().Chat.lastFetch[channel]);
    if (!hasNewestPage || olderPageQuery.isBusy) return;
    // The time is 0 if the chat has no sent messages.
    const oldestTime = getMessageTime(findOldestSentMessage(channel));
    const hasSentMessages = oldestTime > 0;
    // If the last fetch has added no older messages, there are none.
    const oldestTimeBeforeLastFetch = olderPageQuery.value?.oldestTimeBeforeFetch;
    const hasReachedFirstMessage = oldestTime === oldestTimeBeforeLastFetch;
    if (hasSentMessages && !hasReachedFirstMessage) void olderPageQuery.refresh();
  };
  return { hasOlderPageFailed: olderPageQuery.hasFailed, onEndReached };
}
