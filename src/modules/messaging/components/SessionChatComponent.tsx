import { SessionChatExtractors } from '../bubbles/extractors';
import type { ChatItem } from '../chatItem';
import { Chat, type ChatProps } from '../kit/Chat';
import { TokenContextProvider, UserContext } from '../kit/contexts';

type Props = Pick<ChatProps, 'profiles' | 'refreshing' | 'renderEmpty'> & {
  token?: string;
  chatItems?: ChatItem[];
  manualRefresh?: () => void;
};

/** What was written during one online consultation. */
export const SessionChatComponent = ({ token, chatItems, manualRefresh, ...chat }: Props) => (
  <UserContext value={chat.profiles.patient}>
    <TokenContextProvider token={token}>
      <Chat
        {...chat}
        messages={chatItems}
        extractors={SessionChatExtractors}
        senders="names"
        onRefresh={manualRefresh}
      />
    </TokenContextProvider>
  </UserContext>
);
