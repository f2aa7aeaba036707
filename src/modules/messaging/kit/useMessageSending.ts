import { useCallback, useState } from 'react';

import type { ChatItem } from '../chatItem';
import { outgoingMessage, type SendRequest, sendMessage } from '../sendMessage';
import type { SubmitMessage } from './ChatToolbarContext';

/** The toolbar's way to send. The words of a file that fails go back into its field. */
export function useMessageSending(toRequest: (message: ChatItem) => SendRequest) {
  const [unsent, setUnsent] = useState<{ text: string }>();
  const onSend = useCallback<SubmitMessage>(
    (text, file) => {
      if (!text && !file) return;
      return sendMessage(toRequest(outgoingMessage(text, file))).catch(() => file && text && setUnsent({ text }));
    },
    [toRequest],
  );
  return { onSend, unsent };
}
