import type { ReactNode } from 'react';

/** The values for the placeholders and links of a text. */
export type TextArgs = {
  strings?: readonly ReactNode[];
  numbers?: readonly ReactNode[];
  /** Handlers for the links of the text, such as `{ $1: openTerms }`. */
  functions?: { [linkName: `$${number}`]: (value?: unknown) => void };
  isProvider?: boolean;
};
