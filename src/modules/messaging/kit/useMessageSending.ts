import { useCallback, useRef, useState } from 'react';

import type { FilePayload } from '@/modules/files/cloud/types';

import type { SubmitMessage } from './ChatToolbarContext';

/** A text that could not be sent, and its file if the file could not be sent either. */
export type FailedDraft = { text: string; file?: FilePayload };

/** Throw this error if the file of a message was sent, but not its text. */
export class OnlyTextFailed extends Error {}

/**
 * Returns the props with which `ChatToolbar` sends messages. If the patient sends a text with a file and the file
 * fails, the toolbar shows both again.
 */
export function useMessageSending(channel: string, send: (text?: string, file?: FilePayload) => Promise<void>) {
  const [failedDraft, setFailedDraft] = useState<FailedDraft>();
  const sendRef = useRef(send);
  sendRef.current = send;
  const onSend = useCallback<SubmitMessage>((text, file) => {
    if (!text && !file) return;
    return sendRef.current(text, file).catch((error) => {
      // Other failed messages stay visible in the chat, so the toolbar doesn't show them again.
      if (!file || !text) return;
      const wasFileSent = error instanceof OnlyTextFailed;
      setFailedDraft({ text, file: wasFileSent ? undefined : file });
    });
  }, []);
  return { channel, onSend, failedDraft };
}
