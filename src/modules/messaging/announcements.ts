import { useEffect } from 'react';

import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';

import { createClinicChannel, DefaultRawChannels } from './channels';
import type { ChatItem } from './chatItem';
import { Chat, type MessagesByChannel } from './chatSlice';
import { OtherUsers } from './constants';

const ServerChatWelcomeMessages: ChatItem[] = [
  {
    id: 'SystemMessage-2020-12-03',
    from: OtherUsers.server,
    msgtype: 'message',
    date: '2020-12-03T08:00:00',
    msg: 'Hi! Welcome to Tessaline, the best way to find and connect with your doctor! This chat will keep you up to date with the latest announcements and news.',
  },
];

/** The announcement chats. The app never fetches their messages, because this file contains them. */
export const DefaultRawChannelThreads: Partial<Record<string, { threadName: string; messages: ChatItem[] }>> = {
  [DefaultRawChannels.serverChat]: { threadName: 'Tessaline', messages: ServerChatWelcomeMessages },
};

const announcementChatEntries = Object.entries(DefaultRawChannelThreads).map(
  ([token, thread]) => [createClinicChannel(token), thread?.messages ?? []] as const,
);

const findMissingOrOutdatedEntries = (storedMessagesByChannel: MessagesByChannel) =>
  announcementChatEntries.filter(([channel, messages]) => {
    const storedMessages = storedMessagesByChannel[channel];
    const isUpToDate = storedMessages?.length === messages.length && storedMessages[0]?.id === messages[0]?.id;
    return !isUpToDate;
  });

/**
 * Adds the announcement chats to the store when an account signs in, or when an update of the app has changed them. New
 * announcements count as unread.
 */
export function Renderless__DummyChat() {
  // Only select a boolean: a new array would render this component after each change in the store.
  const mustUpdateStore = useAppSelector(({ Account, Chat }) => {
    const isSignedIn = Boolean(Account.accessToken);
    return isSignedIn && findMissingOrOutdatedEntries(Chat.chatItems).length > 0;
  });
  useEffect(() => {
    if (!mustUpdateStore) return;
    const messagesByChannel = Object.fromEntries(findMissingOrOutdatedEntries(store.getState().Chat.chatItems));
    // `skipDefaultUnread` makes the new announcements count as unread.
    store.dispatch({ ...Chat.updateChatItems(messagesByChannel), skipDefaultUnread: true });
  }, [mustUpdateStore]);
  return null;
}
