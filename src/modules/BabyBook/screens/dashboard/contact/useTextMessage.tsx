import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { Text } from '@/components/text/StyledText';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useBackKey } from '@/core/hooks/useBackKey';
import { useModal, useModalController } from '@/core/modalStack/contexts';
import type { ModalSettings } from '@/core/modalStack/types';
import { showMessage } from '@/core/snackbar/showMessage';
import { usePatientRecord } from '@/modules/accounts/patientRecord';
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

/** The text field of the contact modal. If it contains text when the user leaves, the modal asks before closing. */
export function useTextMessage(token: string, openChat: () => void) {
  const modal = useModal();
  const modals = useModalController();
  const patientRecord = usePatientRecord(token);
  const [text, setText] = useState('');
  const [isKeyboardOpen, setIsKeyboardOpen] = useState(false);
  const lastSentMessageRef = useRef<ChatItem>(undefined);
  const trimmedText = text.trim();
  const canSend = trimmedText !== '';

  useEffect(() => onKeyboardChange(setIsKeyboardOpen), []);

  const [send, isSending] = useAsyncAction(async () => {
    // When the user sends the same text again after an error, reuse the message and its ids, so that the text doesn't
    // appear twice in the chat.
    const lastSentMessage = lastSentMessageRef.current;
    const message = lastSentMessage?.msg === trimmedText ? lastSentMessage : createMessage(trimmedText);
    lastSentMessageRef.current = message;

    const request = sendMessage({ type: 'combined', token: patientRecord }, message);
    const isSent = await request.then(
      () => true,
      () => false,
    );
    const result = isSent ? { type: 'success', message: <SentNote openChat={openChat} /> } : sendError;
    showMessage({ ...result, pointerEvents: 'auto', fallbackToRoot: true });
    if (isSent) {
      modal.close();
      return;
    }
    // The error may mean that the clinic has closed this chat, or merged the patient record into another record. Fetch
    // the patient record, so that the modal shows this change.
    verifyAndGetTokenDetails(patientRecord).catch(() => {});
  });

  function leave() {
    if (isSending) return;
    if (canSend) modals.push(discardMessageModal, { options: { primaryAction: modal.close } });
    else modal.close();
  }

  const setBackgroundExitDisabled = useEffectEvent((disableBackgroundExit: boolean) =>
    modal.updateOptions({ disableBackgroundExit }),
  );
  useEffect(() => setBackgroundExitDisabled(canSend), [canSend]);
  useBackKey(() => {
    const isTopModal = modal.getStack().at(-1)?.key === modal.data.key;
    // The modal on top handles the back key.
    if (!isTopModal) return false;
    leave();
    return true;
  }, canSend);

  return {
    text,
    setText,
    setIsKeyboardOpen,
    /** If true, the modal shows the send button. If false, it shows links, such as to the chat. */
    isWriting: isKeyboardOpen || canSend,
    canSend,
    send,
    isSending,
    leave,
  };
}

const sendError = { type: 'error', message: 'Unable to send message. Please try again later.' };

const SentNote = ({ openChat }: { openChat: () => void }) => (
  <>
    Message has been sent.{' '}
    <Text role="link" xClass={['Hyperlink6', 'white']} onPress={openChat}>
      View
    </Text>
  </>
);
