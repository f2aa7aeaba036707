import type { ReactNode } from 'react';

/** The values that a caller can pass with a text id. Each text uses only some of them. */
export type TextArgs = {
  strings?: readonly ReactNode[];
  numbers?: readonly ReactNode[];
  /** The handlers for presses on the links of the text, such as `{ $1: openTerms }`. */
  functions?: { [linkName: `$${number}`]: (value?: unknown) => void };
  isProvider?: boolean;
};
