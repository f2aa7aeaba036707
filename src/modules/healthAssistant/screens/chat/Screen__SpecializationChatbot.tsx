/*
 * Lays out the chat screen from the message list, the footer and the input toolbar, while
 * `useChatScreen` supplies the state and the handlers. A prompt pressed in the footer goes through
 * `inputRef` into the toolbar's field, where the patient can edit it before sending.
 */
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';

import { ChatFooter } from './ChatFooter';
import { InputToolbar } from './InputToolbar';
import { MessageList } from './MessageList';
import { useChatScreen } from './useChatScreen';

export function Screen__SpecializationChatbot({ route }: ScreenProps<'Screen__SpecializationChatbot'>) {
  const { isConversationOpen, inputRef, confirmExit, openOptions, startNewSession, handleAction } = useChatScreen(
    route.params,
  );
  // The message list scrolls by itself, hence `disableScroll`.
  return (
    <PlainScreen
      title="Tessaline Health Assistant"
      topBarType="default"
      disableScroll
      ready={isConversationOpen}
      onPress={confirmExit}
    >
      <MessageList onAction={handleAction} />
      <ChatFooter
        onNewSession={startNewSession}
        onPromptPress={(prompt) => inputRef.current?.focus({ newText: prompt })}
      />
      <InputToolbar ref={inputRef} onOptionsPress={openOptions} />
    </PlainScreen>
  );
}
