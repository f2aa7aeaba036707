import type { ReactNode } from 'react';

/** The values that a caller passes for a text. Each text uses only some of them. */
export type TextArgs = {
  strings?: readonly ReactNode[];
  numbers?: readonly ReactNode[];
  /** Handlers for the links of the text, such as `{ $1: openTerms }`. */
  functions?: { [linkName: `$${number}`]: (value?: unknown) => void };
  isProvider?: boolean;
};
