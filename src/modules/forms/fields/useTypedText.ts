import { useState } from 'react';

/** Returns the text that a field shows. While the patient is typing, this text can be newer than `itemValue`. */
export function useTypedText(itemValue: unknown) {
  const itemText = String(itemValue ?? '');
  const [text, setText] = useState(itemText);
  const [previousItemText, setPreviousItemText] = useState(itemText);
  /** The last text that the field has written to the item. */
  const [writtenText, setWrittenText] = useState(itemText);
  const [externalChangeCount, setExternalChangeCount] = useState(0);

  const hasItemChanged = itemText !== previousItemText;
  // Set the state during the render, so that the field never shows the outdated text.
  if (hasItemChanged) setPreviousItemText(itemText);
  // If the change comes from the field, keep `text`, because the patient may have typed more since then.
  const hasFormChangedItem = hasItemChanged && itemText !== writtenText;
  if (hasFormChangedItem) {
    setText(itemText);
    setWrittenText(itemText);
    setExternalChangeCount(externalChangeCount + 1);
  }
  return {
    text,
    setText,
    /** Call this before writing a text to the item, or the text counts as a change by the form itself. */
    setWrittenText,
    /** Increases each time the form itself changes the value. */
    externalChangeCount,
  };
}
