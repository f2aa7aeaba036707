import { useState } from 'react';

/**
 * Returns the text of a field. While the patient is typing, this text can be newer than the value of the item. If the
 * form itself changes the value of the item, the new value replaces the text.
 */
export function useTypedText(itemValue: unknown) {
  const itemText = String(itemValue ?? '');
  const [text, setText] = useState(itemText);
  const [previousItemText, setPreviousItemText] = useState(itemText);
  const [writtenText, setWrittenText] = useState(itemText);
  const [externalChangeCount, setExternalChangeCount] = useState(0);

  // Change the state during the render, so that the field never shows the outdated text.
  if (itemText !== previousItemText) {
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
    /**
     * The field has to call this function before it writes a text to the item. Otherwise, the hook would take the new
     * value for a change by the form itself.
     */
    setWrittenText,
    externalChangeCount,
  };
}
