import type { RichText } from './rich';

/** Texts by id. Rich texts can contain styles, links and values from the caller. */
export type TextTable = Readonly<Record<string, string | RichText>>;

/** Returns the text from the first table that contains the id. Doesn't load the later tables. */
export function findText(tableGetters: readonly (() => TextTable)[], id: string) {
  for (const getTable of tableGetters) {
    const table = getTable();
    if (Object.hasOwn(table, id)) return table[id];
  }
  return undefined;
}
