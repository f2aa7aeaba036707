import { useRef } from 'react';

import { utc_isOverXMinutes } from '@/core/dates/staleness';
import { useHasElapsed } from '@/core/hooks/timers';
import { useQuery } from '@/core/reading/useQuery';
import { withCrashReport } from '@/core/requests/parseResponse';
import { isOutage } from '@/core/requests/RequestFailure';
import { store } from '@/core/store/store';
import { useOnReconnect } from '@/modules/realtime/SocketContext';

import { getMessageTime, isUnsent } from '../chatItem';
import { LOGCRASH_TAGS } from '../constants';
import { type ChatReference, getMessages, getStoreKey } from '../service';

const initialDelayMs = 600;

/** The delay starts when `canStart` becomes true. Until the delay has passed, a chat shows that it is loading. */
export const useHasInitialDelayPassed = (canStart: boolean): boolean => useHasElapsed(initialDelayMs, canStart);

type Options = {
  /** While this is false, the messages are only fetched after a reconnect, or when the patient pulls to refresh. */
  enabled: boolean;
  /**
   * Whether the chat can still get new messages. If so, the chat is also fetched when the screen regains focus and
   * after a reconnect.
   */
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
  /** For refreshes by the patient. Skips a refresh within a minute after the last successful one. */
  const handleManualRefresh = async () => {
    const wasRefreshedRecently = !utc_isOverXMinutes(lastRefreshTimeRef.current, 1);
    if (wasRefreshedRecently && !hasRefreshFailed) return;
    const newestMessages = await newestPageQuery.refresh();
    if (newestMessages) lastRefreshTimeRef.current = Date.now();
  };
  const hasOutage = hasRefreshFailed && isOutage(newestPageQuery.failure);
  return {
    /** Whether the first fetch has finished, successfully or not. */
    isSettled: newestPageQuery.isSettled,
    /** False until the first fetch has finished and during an outage, because new messages can be missing. */
    canMarkAsRead: newestPageQuery.isSettled && !hasOutage,
    refreshSilently: newestPageQuery.refreshSilently,
    /** Props for `Chat`. */
    chatProps: { refreshing: newestPageQuery.isBusy, hasRefreshFailed, onRefresh: handleManualRefresh },
  };
}

/**
 * The next page contains the messages before this one. If this were an unsent message, newer messages that aren't
 * stored yet would never be fetched.
 */
const findOldestSentMessage = (channel: string) =>
  store.getState().Chat.chatItems[channel]?.findLast((message) => !isUnsent(message));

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
    const oldestTime = getMessageTime(findOldestSentMessage(channel));
    const hasMessagesOnServer = oldestTime > 0;
    const oldestTimeBeforeLastFetch = olderPageQuery.value?.oldestTimeBeforeFetch;
    const wasLastPageEmpty = oldestTime === oldestTimeBeforeLastFetch;
    if (hasMessagesOnServer && !wasLastPageEmpty) void olderPageQuery.refresh();
  };
  return { hasOlderPageFailed: olderPageQuery.hasFailed, onEndReached };
}
