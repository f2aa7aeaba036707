import { useState } from 'react';

/**
 * The text of a field, including letters that have not been written to the item yet. When something other than this
 * field changes the value of the item, the new value replaces the text.
 */
export function useTypedText(itemValue: unknown) {
  const itemText = String(itemValue ?? '');
  const [text, setText] = useState(itemText);
  const [previousItemText, setPreviousItemText] = useState(itemText);
  const [writtenText, setWrittenText] = useState(itemText);
  const [externalChangeCount, setExternalChangeCount] = useState(0);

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
    /** The field has to call this before each write, so that the change of the item doesn't count as external. */
    setWrittenText,
    externalChangeCount,
  };
}
