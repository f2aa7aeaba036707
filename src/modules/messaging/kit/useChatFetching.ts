import { useRef } from 'react';

import { utc_isOverXMinutes } from '@/core/dates/staleness';
import { useHasElapsed } from '@/core/hooks/timers';
import { useQuery } from '@/core/reading/useQuery';
import { withCrashReport } from '@/core/requests/parseResponse';
import { isOutage } from '@/core/requests/RequestFailure';
import { store } from '@/core/store/store';
import { useOnReconnect } from '@/modules/realtime/SocketContext';

import { getMessageTime } from '../chatItem';
import { LOGCRASH_TAGS } from '../constants';
import { type ChatReference, getChannel, getMessages } from '../service';

const initialDelayMs = 600;

/** Returns true a short time after `enabled` has become true. Until then, a chat shows that it is loading. */
export const useHasInitialDelayPassed = (enabled: boolean): boolean => useHasElapsed(initialDelayMs, enabled);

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
  const pageQuery = useQuery(() => withCrashReport(logTag, getMessages(chat)), [logTag, chat], {
    enabled,
    refetchOnFocus: canGetNewMessages,
  });
  useOnReconnect(() => {
    if (canGetNewMessages) void pageQuery.refresh();
  });

  const lastRefreshTimeRef = useRef(0);
  const hasRefreshFailed = pageQuery.failure !== undefined;
  /** For refreshes by the patient. Skips a refresh within a minute after the last successful one. */
  const handleManualRefresh = async () => {
    const wasRefreshedRecently = !utc_isOverXMinutes(lastRefreshTimeRef.current, 1);
    if (wasRefreshedRecently && !hasRefreshFailed) return;
    const page = await pageQuery.refresh();
    if (page) lastRefreshTimeRef.current = Date.now();
  };
  const hasOutage = hasRefreshFailed && isOutage(pageQuery.failure);
  return {
    /** Whether the first fetch has finished, successfully or not. */
    isSettled: pageQuery.isSettled,
    /** False before the first fetch has finished and during an outage, because messages can be missing. */
    areMessagesUpToDate: pageQuery.isSettled && !hasOutage,
    refreshSilently: pageQuery.refreshSilently,
    /** Props for `Chat`. */
    chatProps: { refreshing: pageQuery.isBusy, hasRefreshFailed, onRefresh: handleManualRefresh },
  };
}

/** Skips unsent messages, because they can be older than messages that haven't been fetched yet. */
const findOldestMessageOnServer = (channel: string) =>
  store.getState().Chat.chatItems[channel]?.findLast(({ sent }) => sent !== false);

/**
 * Fetches the messages before the oldest stored message, and saves them in the store. Also returns the time of the
 * message that was the oldest one until then.
 */
async function fetchOlderPage(chat: ChatReference): Promise<{ previousOldestTime: number }> {
  const oldestMessage = findOldestMessageOnServer(getChannel(chat));
  if (oldestMessage) await getMessages(chat, { oldestStoredMessage: oldestMessage });
  return { previousOldestTime: getMessageTime(oldestMessage) };
}

/** Fetches the next page of older messages each time the patient scrolls near the oldest message. */
export function useOlderPages(chat: ChatReference) {
  const channel = getChannel(chat);
  // Opening the chat doesn't fetch an older page. Only `onEndReached` does.
  const olderPageQuery = useQuery(() => fetchOlderPage(chat), [chat, channel], { enabled: false });
  const onEndReached = () => {
    const hasNewestPage = Boolean(store.getState().Chat.lastFetch[channel]);
    if (!hasNewestPage || olderPageQuery.isBusy) return;
    const oldestTime = getMessageTime(findOldestMessageOnServer(channel));
    const hasMessagesOnServer = oldestTime > 0;
    const oldestTimeBeforeLastFetch = olderPageQuery.value?.previousOldestTime;
    const hasReachedFirstMessage = oldestTime === oldestTimeBeforeLastFetch;
    if (hasMessagesOnServer && !hasReachedFirstMessage) void olderPageQuery.refresh();
  };
  return { hasOlderPageFailed: olderPageQuery.hasFailed, onEndReached };
}
