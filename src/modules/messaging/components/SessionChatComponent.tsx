import { consultationMessagePresentation } from '../bubbles/extractors';
import type { ChatItem } from '../chatItem';
import { Chat, type ChatProps } from '../kit/Chat';
import { TokenContextProvider, UserContext } from '../kit/contexts';

type Props = Pick<ChatProps, 'profiles'> & {
  token?: string;
  chatItems?: ChatItem[];
  chatProps?: Pick<ChatProps, 'refreshing' | 'onRefresh' | 'hasRefreshFailed'>;
};

/** The messages of an online consultation. */
export const SessionChatComponent = ({ token, chatItems, profiles, chatProps }: Props) => (
  <UserContext value={profiles.patient}>
    <TokenContextProvider token={token}>
      <Chat
        profiles={profiles}
        messages={chatItems}
        messagePresentation={consultationMessagePresentation}
        senderLabelType="name"
        {...chatProps}
        showsEmptyNote
      />
    </TokenContextProvider>
  </UserContext>
);
