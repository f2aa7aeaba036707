import { createContext, type ReactNode, type RefObject, useState } from 'react';

import type { TextInputRef } from '@/components/inputs/TextInput';
import { EMPTY_VALUES } from '@/core/values';
import type { FilePayload } from '@/modules/files/cloud/types';

/** Sends a message. If the function returns a promise, the promise settles when the message was sent or has failed. */
export type SubmitMessage = (text?: string, file?: FilePayload) => unknown;

type Toolbar = { submitChatMessage: SubmitMessage; chatToolbarTextInputRef: RefObject<TextInputRef | null> };

/** The context's value while the chat has no toolbar. */
export const emptyToolbar: Toolbar = {
  submitChatMessage: EMPTY_VALUES.emptyFunction,
  chatToolbarTextInputRef: { current: null },
};

/**
 * With this context, a button inside a message can send a reply or focus the text field. This only works in chats with
 * a `ChatToolbarContextProvider`. In other chats, the button does nothing.
 */
export const ChatToolbarContext = createContext(emptyToolbar);
/** With this function, `ChatToolbar` sets the value of `ChatToolbarContext`. */
export const ToolbarContextSetter = createContext<(toolbar: Toolbar) => void>(EMPTY_VALUES.emptyFunction);

export function ChatToolbarContextProvider({ children }: { children: ReactNode }) {
  const [toolbar, setToolbar] = useState(emptyToolbar);
  return (
    <ToolbarContextSetter value={setToolbar}>
      <ChatToolbarContext value={toolbar}>{children}</ChatToolbarContext>
    </ToolbarContextSetter>
  );
}
