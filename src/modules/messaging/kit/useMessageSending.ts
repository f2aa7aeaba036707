import { useCallback, useRef, useState } from 'react';

import type { FilePayload } from '@/modules/files/cloud/types';

import type { SubmitMessage } from './ChatToolbarContext';

/** The toolbar's way to send. The words of a file that fails go back into its field. */
export function useMessageSending(channel: string, send: (text?: string, file?: FilePayload) => Promise<void>) {
  const [unsent, setUnsent] = useState<{ text: string }>();
  const latest = useRef(send);
  latest.current = send;
  const onSend = useCallback<SubmitMessage>((text, file) => {
    if (!text && !file) return;
    return latest.current(text, file).catch(() => file && text && setUnsent({ text }));
  }, []);
  return { channel, onSend, unsent };
}
