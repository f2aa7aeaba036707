import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { Text } from '@/components/text/StyledText';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useBackKey } from '@/core/hooks/useBackKey';
import { useModal, useModalController } from '@/core/modalStack/contexts';
import type { ModalSettings } from '@/core/modalStack/types';
import { showMessage } from '@/core/snackbar/showMessage';
import { useValidRecord } from '@/modules/accounts/validRecord';
import type { ChatItem } from '@/modules/messaging/chatItem';
import { createMessage, sendMessage } from '@/modules/messaging/sendMessage';
import { verifyAndGetTokenDetails } from '@/modules/queueTokens/service';
import { onKeyboardChange } from '@/platform/input/keyboard';

import { ConfirmationPanel } from '../../../components/ConfirmationPanel';

const discardMessageModal: ModalSettings = {
  name: 'Modal_BabyBook_DiscardMessage',
  component: () => (
    <ConfirmationPanel
      title="Discard Message?"
      text="Your message hasn’t been sent yet. Are you sure you want to discard them?"
      cancelLabel="Keep Editing"
      confirmLabel="Discard"
    />
  ),
};

/** The draft in the contact modal: it is sent, or given up only after a question. */
export function useTextMessage(token: string, onView: () => void) {
  const modal = useModal();
  const modals = useModalController();
  const tokenObject = useValidRecord(token);
  const [text, setText] = useState('');
  const [isKeyboardUp, setKeyboardUp] = useState(false);
  const lastTried = useRef<ChatItem>(undefined);
  const draft = text.trim();
  const canSend = draft !== '';

  useEffect(() => onKeyboardChange(setKeyboardUp), []);

  const [send, sending] = useAsyncAction(async () => {
    // A second try keeps its ids, so that neither the chat nor the doctor has the message twice.
    const message = lastTried.current?.msg === draft ? lastTried.current : createMessage(draft);
    lastTried.current = message;
    const isSent = await sendMessage({ type: 'combined', token: tokenObject }, message).then(
      () => true,
      () => false,
    );
    const outcome = isSent ? { type: 'success', message: <Sent onView={onView} /> } : failure;
    showMessage({ ...outcome, pointerEvents: 'auto', fallbackToRoot: true });
    if (isSent) modal.close();
    // The clinic may take no more messages for this record, or have merged it into another.
    else void verifyAndGetTokenDetails(tokenObject).catch(() => {});
  });

  function leave() {
    if (sending) return;
    if (canSend) modals.push(discardMessageModal, { options: { primaryAction: modal.close } });
    else modal.close();
  }

  const shield = useEffectEvent((isOn: boolean) => modal.updateOptions({ disableBackgroundExit: isOn }));
  useEffect(() => shield(canSend), [canSend]);
  useBackKey(() => modal.getStack().at(-1)?.key === modal.data.key && leave(), canSend);

  return { text, setText, setKeyboardUp, isWriting: isKeyboardUp || canSend, canSend, send, sending, leave };
}

const failure = { type: 'error', message: 'Unable to send message. Please try again later.' };

const Sent = ({ onView }: { onView: () => void }) => (
  <>
    Message has been sent.{' '}
    <Text role="link" xClass={['Hyperlink6', 'white']} onPress={onView}>
      View
    </Text>
  </>
);
