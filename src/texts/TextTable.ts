import type { RichText } from './rich';

/** Texts by id: plain words, or a rich text that is drawn when somebody asks for it. */
export type TextTable = Readonly<Record<string, string | RichText>>;

/** Looks into one table after the other; merging them all at the start would take longer than making them. */
export const findText = (tables: readonly TextTable[], id: string) =>
  tables.find((table) => Object.hasOwn(table, id))?.[id];
