import { useState } from 'react';

/** Returns the text that a field shows. While the patient is typing, this text can be newer than `value`. */
export function useTypedText(value: unknown) {
  const valueText = String(value ?? '');
  const [text, setText] = useState(valueText);
  const [previousValueText, setPreviousValueText] = useState(valueText);
  /** The text that the field itself has last written to the form. */
  const [writtenText, setWrittenText] = useState(valueText);
  const [externalChangeCount, setExternalChangeCount] = useState(0);

  const hasValueChanged = valueText !== previousValueText;
  // If the field itself has changed the value, keep `text`, because the patient may have typed more since then.
  const hasOtherCodeChangedValue = hasValueChanged && valueText !== writtenText;
  // Set the state during the render, so that the field never shows the outdated text.
  if (hasValueChanged) setPreviousValueText(valueText);
  if (hasOtherCodeChangedValue) {
    setText(valueText);
    setWrittenText(valueText);
    setExternalChangeCount(externalChangeCount + 1);
  }
  return {
    text,
    setText,
    /** Call this before the field writes a text to the form. Otherwise, the new value counts as an external change. */
    setWrittenText,
    /** How often other code has changed the value, for example because the form has filled in a text. */
    externalChangeCount,
  };
}
