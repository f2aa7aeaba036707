import { SessionChatExtractors } from '../bubbles/extractors';
import type { ChatItem } from '../chatItem';
import { Chat, type ChatProps } from '../kit/Chat';
import { MessagesNotLoaded } from '../kit/ChatFrame';
import { TokenContextProvider, UserContext } from '../kit/contexts';
import type { useNewestPage } from '../kit/useChatFetching';

type Props = Pick<ChatProps, 'profiles'> & {
  token?: string;
  chatItems?: ChatItem[];
  page: ReturnType<typeof useNewestPage>;
};

/** What was written during one online consultation. */
export const SessionChatComponent = ({ token, chatItems, profiles, page }: Props) => (
  <UserContext value={profiles.patient}>
    <TokenContextProvider token={token}>
      <Chat
        profiles={profiles}
        messages={chatItems}
        extractors={SessionChatExtractors}
        senders="names"
        refreshing={page.refreshing}
        onRefresh={page.refreshByHand}
        lacksNewer={page.lacksNewer}
        renderEmpty={page.lacksNewer ? MessagesNotLoaded : undefined}
      />
    </TokenContextProvider>
  </UserContext>
);
