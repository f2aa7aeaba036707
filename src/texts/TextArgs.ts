import type { ReactNode } from 'react';

/** What a caller may pass along with a text id. Which of it an entry shows is the entry's own matter. */
export type TextArgs = {
  strings?: readonly ReactNode[];
  numbers?: readonly ReactNode[];
  /** What happens when a part of a rich text is pressed. */
  functions?: { [link: `$${number}`]: (value?: unknown) => void };
  isProvider?: boolean;
};
