/**
 * The place after this one, and after the last the first again; -1, for what isn't there, leads to the first, too.
 * @unused
 */
export const CIRCULAR_getNextIndex = (list: readonly unknown[], index: number): number => (index + 1) % list.length;

/** The items, each once. */
export const getUniqueContents = <Item>(list: readonly Item[]): Item[] => [...new Set(list)];

/**
 * The former list while the new one holds the same items in any order, so that whoever compares lists sees no change.
 * @unused
 */
export function SingleTypeArrayCompare<Item>(list: Item[], former: Item[]): Item[] {
  const known = new Set(former);
  return list.length === former.length && list.every((item) => known.has(item)) ? former : list;
}
