import type { RichText } from './rich';

/** Texts by id. A text is either a string or a rich text, which can contain styles, links and values of the caller. */
export type TextTable = Readonly<Record<string, string | RichText>>;

/** Returns the text from the first table that contains the id. Doesn't load the tables after that one. */
export function findText(tableGetters: readonly (() => TextTable)[], id: string) {
  for (const getTable of tableGetters) {
    const table = getTable();
    if (Object.hasOwn(table, id)) return table[id];
  }
  return undefined;
}
