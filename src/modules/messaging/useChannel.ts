import { useEffect } from 'react';

import { getCurrentTime } from '@/core/clock';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';

import { type ChatItem, chatItemKeyExtractor, getMessageTime, isUnread } from './chatItem';
import { Unread } from './unreadSlice';

const noMessages: ChatItem[] = [];

/** The newest first. */
export const useChatItems = (channel: string): ChatItem[] =>
  useAppSelector((state) => state.Chat.chatItems[channel] ?? noMessages);

/** With a greeting where nothing was written yet, as the back end says or `isNew` tells. */
export const useMessagesOrGreeting = (channel: string, greeting: ChatItem[], isNew = false): ChatItem[] =>
  useAppSelector(({ Chat }) => {
    const items = Chat.chatItems[channel] ?? noMessages;
    return !items.length && (isNew || Chat.lastFetch[channel]) ? greeting : items;
  });

function markChannelAsRead(channel: string): void {
  const newest = store.getState().Chat.chatItems[channel]?.find(({ sent }) => sent !== false);
  store.dispatch(
    Unread.markAsRead(
      { [channel]: chatItemKeyExtractor(newest) },
      getMessageTime(newest) || getCurrentTime().valueOf(),
    ),
  );
}

/** Counts the channel's messages as read for as long as the screen is in front. */
export function useMarkAsRead(channel: string, isShown = true): void {
  const isSeen = useIsFocused() && isShown;
  const hasUnread = useAppSelector(({ Unread }) => isUnread(Unread.unreadCount[channel]));
  const isCounted = useAppSelector(({ Unread }) => channel in Unread.unreadCount);
  useEffect(() => {
    if (isSeen && (hasUnread || !isCounted)) markChannelAsRead(channel);
  }, [channel, isSeen, hasUnread, isCounted]);
}
