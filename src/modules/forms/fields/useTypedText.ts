import { useState } from 'react';

/** The text in a field while somebody types. What comes into the item from elsewhere replaces it. */
export function useTypedText(value: unknown) {
  const given = String(value ?? '');
  const [text, setText] = useState(given);
  const [seen, setSeen] = useState(given);
  const [written, setWritten] = useState(given);
  const [changes, setChanges] = useState(0);

  if (given !== seen) {
    setSeen(given);
    if (given !== written) {
      setText(given);
      setWritten(given);
      setChanges(changes + 1);
    }
  }
  return {
    text,
    setText,
    /** Tells of a text that goes to the item from here, and so is no news when it comes back. */
    setWritten,
    /** How often the text was replaced from outside. */
    changes,
  };
}
