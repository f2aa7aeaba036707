import { StyleSheet } from 'react-native';

import { Dialog } from '@/components/modal/Dialog';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { SessionChatComponent } from '@/modules/messaging/components/SessionChatComponent';
import { ChatToolbar } from '@/modules/messaging/kit/ChatToolbar';
import { ProfileCard } from '@/modules/queueTokens/components/ProfileCard';

import { useConferenceChat } from './useConferenceChat';

export function ConferenceChatScreen({ route }: ScreenProps<'Flow__Calls/ConferenceChat'>) {
  const { ready, headerProfile, chat, toolbar } = useConferenceChat(route.params);
  return (
    <Dialog label="Messages" style={styles.fill}>
      <PlainScreen
        topBarType="default"
        headType="close"
        disableScroll
        ready={ready}
        title={<ProfileCard MainProfile={headerProfile} xClass="Chatty" compact disabled showShadowPanel={false} />}
      >
        <SessionChatComponent {...chat} />
        <ChatToolbar {...toolbar} />
      </PlainScreen>
    </Dialog>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
