import { useEffect } from 'react';

import { getCurrentTime } from '@/core/clock';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';

import { type ChatItem, chatItemKeyExtractor, getMessageTime, isUnread, isUnsent } from './chatItem';
import { Unread } from './unreadSlice';

const noMessages: ChatItem[] = [];

/** Returns the stored messages of the channel, the newest first. */
export const useChatItems = (channel: string): ChatItem[] =>
  useAppSelector((state) => state.Chat.chatItems[channel] ?? noMessages);

/**
 * Returns the stored messages of the channel. If the chat is empty, returns the greeting instead. Before the first
 * fetch, a chat only counts as empty if `isNewChat` is true.
 */
export const useMessagesOrGreeting = (channel: string, greeting: ChatItem[], isNewChat = false): ChatItem[] =>
  useAppSelector(({ Chat }) => {
    const messages = Chat.chatItems[channel] ?? noMessages;
    const isKnownToBeEmpty = !messages.length && (isNewChat || Chat.lastFetch[channel]);
    return isKnownToBeEmpty ? greeting : messages;
  });

function markStoredMessagesAsRead(channel: string): void {
  const messagesNewestFirst = store.getState().Chat.chatItems[channel];
  const newestMessage = messagesNewestFirst?.find((message) => !isUnsent(message));
  const lastReadKey = chatItemKeyExtractor(newestMessage);
  // Without a stored message, the time is 0. All messages up to the current time then count as read.
  const newestMessageTime = getMessageTime(newestMessage);
  const readUntil = newestMessageTime || getCurrentTime().valueOf();
  store.dispatch(Unread.markAsRead({ [channel]: lastReadKey }, readUntil));
}

export function useMarkAsRead(channel: string, areMessagesShown = true): void {
  const isScreenFocused = useIsFocused();
  const canSeeMessages = isScreenFocused && areMessagesShown;
  const hasUnreadMessages = useAppSelector(({ Unread }) => isUnread(Unread.unreadCount[channel]));
  // If no unread count is stored, the inbox can show the chat as unread, so also mark it as read.
  const wasNeverRead = useAppSelector(({ Unread }) => !(channel in Unread.unreadCount));
  useEffect(() => {
    const shouldMarkAsRead = hasUnreadMessages || wasNeverRead;
    if (canSeeMessages && shouldMarkAsRead) markStoredMessagesAsRead(channel);
  }, [channel, canSeeMessages, hasUnreadMessages, wasNeverRead]);
}
