import type { RichText } from './rich';

/** Texts by id: plain words, or a rich text that is drawn when somebody asks for it. */
export type TextTable = Readonly<Record<string, string | RichText>>;

/** Looks into one table after the other, as far as it has to. */
export function findText(tables: readonly (() => TextTable)[], id: string) {
  for (const table of tables) {
    const texts = table();
    if (Object.hasOwn(texts, id)) return texts[id];
  }
  return undefined;
}
