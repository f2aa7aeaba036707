import { useState } from 'react';

/** Returns the text that a field shows. While the patient is typing, this text can be newer than `value`. */
export function useTypedText(value: unknown) {
  const formText = String(value ?? '');
  const [text, setText] = useState(formText);
  /** The last text that the field has written to the form, or received from it. */
  const [syncedText, setSyncedText] = useState(formText);
  const [externalChangeCount, setExternalChangeCount] = useState(0);

  const hasFormTextChanged = useHasChanged(formText);
  const wasWrittenByField = formText === syncedText;
  // After the field's own change, keep `text`, because the patient may have typed more since then.
  const isExternalChange = hasFormTextChanged && !wasWrittenByField;
  if (isExternalChange) {
    setText(formText);
    setSyncedText(formText);
    setExternalChangeCount(externalChangeCount + 1);
  }
  return {
    text,
    setText,
    /** Call this before the field writes a text to the form. Otherwise, the new value counts as an external change. */
    setSyncedText,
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
