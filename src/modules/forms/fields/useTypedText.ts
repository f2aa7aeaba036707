import { useState } from 'react';

/**
 * Returns the text of a field. While the patient is typing, this text can be newer than the value of the item. If the
 * form itself changes the value of the item, the new value replaces the text.
 */
export function useTypedText(itemValue: unknown) {
  const itemText = String(itemValue ?? '');
  const [text, setText] = useState(itemText);
  const [previousItemText, setPreviousItemText] = useState(itemText);
  /** The last text that the field itself has written to the item. */
  const [writtenText, setWrittenText] = useState(itemText);
  const [externalChangeCount, setExternalChangeCount] = useState(0);

  // Don't show a value that the field itself has written, because the patient may have typed more text since then.
  const hasItemChanged = itemText !== previousItemText;
  if (hasItemChanged) {
    // Set the state during the render, so that the field never shows the outdated text.
    setPreviousItemText(itemText);
    const isExternalChange = itemText !== writtenText;
    if (isExternalChange) {
      setText(itemText);
      setWrittenText(itemText);
      setExternalChangeCount(externalChangeCount + 1);
    }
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
