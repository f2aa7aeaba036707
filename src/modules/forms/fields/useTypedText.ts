import { useState } from 'react';

/**
 * Returns the text that a field shows. The field writes this text to its form item with a delay. So while the patient
 * is typing, the text can be newer than `itemValue`.
 */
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
    /** Call this function before writing a text to the item, or the hook treats the text as an external change. */
    setWrittenText,
    /** Increases each time the form itself changes the value. Effects can use this count as a dependency. */
    externalChangeCount,
  };
}
