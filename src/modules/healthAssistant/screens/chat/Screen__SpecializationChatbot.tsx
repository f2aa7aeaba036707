import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';

import { ChatFooter } from './ChatFooter';
import { InputToolbar } from './InputToolbar';
import { MessageList } from './MessageList';
import { useAssistantChat } from './useAssistantChat';

export function Screen__SpecializationChatbot({ route }: ScreenProps<'Screen__SpecializationChatbot'>) {
  const { isOpened, input, askToLeave, onExpandModal, onSessionStart, onAction } = useAssistantChat(route.params);
  return (
    <PlainScreen
      title="Tessaline Health Assistant"
      topBarType="default"
      disableScroll
      ready={isOpened}
      onPress={askToLeave}
    >
      <MessageList onAction={onAction} />
      <ChatFooter onSessionStart={onSessionStart} onHelperPress={(text) => input.current?.focus(text)} />
      <InputToolbar ref={input} onExpandModal={onExpandModal} />
    </PlainScreen>
  );
}
