import type { RichText } from './rich';

/** Texts by id: plain words, or a rich text that is drawn when somebody asks for it. */
export type TextTable = Readonly<Record<string, string | RichText>>;
