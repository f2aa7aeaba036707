import { CIRCULAR_getNextIndex, getUniqueContents, SingleTypeArrayCompare } from './lists';

it('goes round in a list, and names each item once', () => {
  expect([0, 2, -1].map((index) => CIRCULAR_getNextIndex(['a', 'b', 'c'], index))).toEqual([1, 0, 0]);
  expect(getUniqueContents(['x', 'y', 'x'])).toEqual(['x', 'y']);
});

it('keeps the former list while the items are the same', () => {
  const former = ['a', 'b'];
  expect(SingleTypeArrayCompare(['b', 'a'], former)).toBe(former);
  expect(SingleTypeArrayCompare(['a', 'c'], former)).toEqual(['a', 'c']);
  expect(SingleTypeArrayCompare(['a', 'b', 'c'], former)).toEqual(['a', 'b', 'c']);
});
