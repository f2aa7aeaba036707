import { filterByDate } from './vocabulary';

it.each([
  ['Before', ['2024-03-04'], false],
  ['Before', ['2024-03-05'], true],
  ['After', ['2024-03-04'], false],
  ['After', ['2024-03-03'], true],
  ['Range', ['2024-03-04', '2024-03-04'], true],
  ['Range', ['2024-03-01', '2024-03-03'], false],
  ['Range', ['2024-03-09'], true],
] as const)('%s %j admits the first hour of 4 March: %s', (filterType, dates, isKept) => {
  expect(filterByDate({ filterType, dates: [...dates] }, '2024-03-03T16:30:00.000Z')).toBe(isKept);
});
