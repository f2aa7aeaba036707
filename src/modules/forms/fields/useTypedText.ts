import { useState } from 'react';

/**
 * Returns the text of a field, which writes the text to its form item with a delay. So while the patient is typing, the
 * text can be newer than `itemValue`, the value of the item.
 */
export function useTypedText(itemValue: unknown) {
  const itemText = String(itemValue ?? '');
  const [text, setText] = useState(itemText);
  /** The value of the item in the previous render. */
  const [previousItemText, setPreviousItemText] = useState(itemText);
  /** The last text that the field itself has written to the item. */
  const [writtenText, setWrittenText] = useState(itemText);
  const [externalChangeCount, setExternalChangeCount] = useState(0);

  const hasItemChanged = itemText !== previousItemText;
  const isWrittenByField = itemText === writtenText;
  // Set the state during the render, so that the field never shows the outdated text.
  if (hasItemChanged) setPreviousItemText(itemText);
  // If the field itself has written the new value, keep `text`, because the patient may have typed more since then.
  // If the form has changed the value, show the new value.
  if (hasItemChanged && !isWrittenByField) {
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
