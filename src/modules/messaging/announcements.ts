import { useEffect } from 'react';

import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';

import { channelIDCreator, DefaultRawChannels } from './channels';
import type { ChatItem } from './chatItem';
import { Chat, type Conversations } from './chatSlice';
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

/** The threads that come with the app. */
export const DefaultRawChannelThreads: Partial<Record<string, { threadName: string; messages: ChatItem[] }>> = {
  [DefaultRawChannels.serverChat]: { threadName: 'Tessaline', messages: ServerChatWelcomeMessages },
};

const seeds = Object.entries(DefaultRawChannelThreads).map(
  ([token, thread]) => [channelIDCreator.combined(token), thread?.messages ?? []] as const,
);

const missingSeeds = (stored: Conversations) =>
  seeds.filter(([channel, seed]) => stored[channel]?.length !== seed.length || stored[channel][0]?.id !== seed[0]?.id);

/** Puts them into the store of whoever is signed in, as unread. */
export function Renderless__DummyChat() {
  const isDue = useAppSelector(({ Account, Chat }) => !!Account.accessToken && missingSeeds(Chat.chatItems).length > 0);
  useEffect(() => {
    if (!isDue) return;
    const payload = Object.fromEntries(missingSeeds(store.getState().Chat.chatItems));
    store.dispatch(Chat.updateChatItems(payload, undefined, false, true));
  }, [isDue]);
  return null;
}
