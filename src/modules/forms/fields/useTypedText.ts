import { useState } from 'react';

/** Returns the text that a field shows. While the patient is typing, this text can be newer than `value`. */
export function useTypedText(value: unknown) {
  const valueText = String(value ?? '');
  const [text, setText] = useState(valueText);
  const [previousValueText, setPreviousValueText] = useState(valueText);
  /** The last value that the field itself has written. */
  const [writtenText, setWrittenText] = useState(valueText);
  const [externalChangeCount, setExternalChangeCount] = useState(0);

  // Set the state during the render, so that the field never shows the outdated text.
  if (valueText !== previousValueText) {
    setPreviousValueText(valueText);
    // If the change comes from the field, keep `text`, because the patient may have typed more since then.
    const isExternalChange = valueText !== writtenText;
    if (isExternalChange) {
      setText(valueText);
      setWrittenText(valueText);
      setExternalChangeCount(externalChangeCount + 1);
    }
  }
  return {
    text,
    setText,
    /** Call this before the field writes a text. Otherwise, the new value counts as an external change. */
    setWrittenText,
    /** How often other code has changed the value, for example because the form has filled in a text. */
    externalChangeCount,
  };
}
