import type { ScreenProps } from '@/core/navigation/Route';
import { BabyBookChatBanner } from '@/modules/healthRecords/components/BabyBookChatBanner';
import { Language } from '@/texts/Language';

import { DefaultRawChannelThreads } from '../announcements';
import { clinicMessagePresentation } from '../bubbles/extractors';
import { ClosureNotice } from '../components/ClosedChatFooter';
import { Chat } from '../kit/Chat';
import { ChatError, ChatFrame } from '../kit/ChatFrame';
import { ChatToolbar, maxTextLengthLogic } from '../kit/ChatToolbar';
import { TokenContextProvider, UserContext } from '../kit/contexts';
import { useMessagesOrGreeting } from '../useChannel';
import { useClinicChat } from './useClinicChat';

/** The chat with the clinic of one doctor, or an announcement chat, in which the app itself writes to the patient. */
export function ChatScreen({ route }: ScreenProps<'Flow__Chat/ChatScreen'>) {
  const clinicChat = useClinicChat(route.params ?? {});
  const { token, doctorName, patient, ready, hasFailed, retry, isRetrying, messagesProps } = clinicChat;
  if (hasFailed) return <ChatError onRetry={retry} isRetrying={isRetrying} />;

  const announcementChatName = DefaultRawChannelThreads[token]?.threadName;
  const clinicChatName = doctorName && Language.get('txt076', { strings: [doctorName] });
  return (
    <ChatFrame title={announcementChatName ?? clinicChatName} patient={patient} ready={ready}>
      <BabyBookChatBanner babyToken={token} />
      <UserContext value={messagesProps.profiles.patient}>
        <TokenContextProvider token={token}>
          <Messages {...messagesProps} />
        </TokenContextProvider>
      </UserContext>
      <InputArea {...clinicChat} />
    </ChatFrame>
  );
}

type ClinicChat = ReturnType<typeof useClinicChat>;

/** A separate component, so that a new message doesn't render the whole screen again. */
function Messages({ channel, greeting, isNewChat, ...chatProps }: ClinicChat['messagesProps']) {
  const messages = useMessagesOrGreeting(channel, greeting, isNewChat);
  return <Chat {...chatProps} messages={messages} messagePresentation={clinicMessagePresentation} />;
}

function InputArea({ tokenObject, closureReason, toolbarProps }: ClinicChat) {
  const isRecordMerged = closureReason === 'merged';
  // The `tokenObject` of a merged record may be missing, but the chat must still show why it is closed.
  const isChatWithClinic = Boolean(tokenObject) || isRecordMerged;
  if (!isChatWithClinic) return null;
  return (
    <ChatToolbar
      {...toolbarProps}
      tokenObject={tokenObject}
      maxTextLengthMethod={maxTextLengthLogic}
      isClosed={closureReason !== undefined}
      closedNotice={closureReason && <ClosureNotice closure={closureReason} />}
    />
  );
}
