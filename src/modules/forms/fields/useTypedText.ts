import { useState } from 'react';

import type { SetItemValue } from '../types';

/** Returns the text that a field shows. While the patient is typing, this text can be newer than `value`. */
export function useTypedText(value: unknown, setItem: SetItemValue | undefined) {
  const formText = String(value ?? '');
  const [text, setText] = useState(formText);
  /** What `formText` becomes when the form has rendered the field's last write. */
  const [expectedFormText, setExpectedFormText] = useState(formText);
  const [externalChangeCount, setExternalChangeCount] = useState(0);

  const writeToForm = (newText: string) => {
    setExpectedFormText(newText);
    setItem?.(newText);
  };

  // If the form's text has changed because of the field's own write, keep `text`. The patient may have typed more since
  // then.
  const hasFormTextChanged = useHasChanged(formText);
  const isExternalChange = hasFormTextChanged && formText !== expectedFormText;
  if (isExternalChange) {
    setText(formText);
    setExpectedFormText(formText);
    setExternalChangeCount(externalChangeCount + 1);
  }
  return {
    text,
    setText,
    writeToForm,
    /** How often other code has changed the value, for example because the form has filled in a text. */
    externalChangeCount,
  };
}

/**
 * Whether the text has changed since the last render. The caller can then set its state during the render, so that an
 * outdated text is never shown.
 */
function useHasChanged(text: string): boolean {
  const [previousText, setPreviousText] = useState(text);
  const hasChanged = text !== previousText;
  if (hasChanged) setPreviousText(text);
  return hasChanged;
}
