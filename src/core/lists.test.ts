/*
 * Checks the list helpers, including the wrap from the last index to 0: (2 + 1) % 3.
 */
import { CIRCULAR_getNextIndex, getUniqueContents, SingleTypeArrayCompare } from './lists';

it('finds the next item of a circular list, and removes duplicates', () => {
  expect([0, 2, -1].map((index) => CIRCULAR_getNextIndex(['a', 'b', 'c'], index))).toEqual([1, 0, 0]);
  expect(getUniqueContents(['x', 'y', 'x'])).toEqual(['x', 'y']);
});

it('returns the previous list if the items are the same', () => {
  const previousList = ['a', 'b'];
  // `toBe` compares identity: an equal copy would fail.
  expect(SingleTypeArrayCompare(['b', 'a'], previousList)).toBe(previousList);
  // The lengths match here, so only the unknown "c" reveals the change.
  expect(SingleTypeArrayCompare(['a', 'c'], previousList)).toEqual(['a', 'c']);
  expect(SingleTypeArrayCompare(['a', 'b', 'c'], previousList)).toEqual(['a', 'b', 'c']);
});
