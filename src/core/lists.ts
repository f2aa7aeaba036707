/** Returns the index of the next item. After the last item, and for an index of -1, returns 0. @unused */
export const CIRCULAR_getNextIndex = (list: readonly unknown[], index: number): number => (index + 1) % list.length;

export const getUniqueContents = <Item>(list: readonly Item[]): Item[] => [...new Set(list)];

/**
 * Returns the previous list if the new one contains the same items in any order. Code that compares the lists then
 * doesn't see a change.
 * @unused
 */
export function SingleTypeArrayCompare<Item>(newList: Item[], previousList: Item[]): Item[] {
  const previousItems = new Set(previousList);
  const hasSameItems = newList.length === previousList.length && newList.every((item) => previousItems.has(item));
  return hasSameItems ? previousList : newList;
}
