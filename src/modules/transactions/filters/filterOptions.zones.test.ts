import { filterByDate } from './filterOptions';

it.each([
  ['Before', ['2024-03-04'], false],
  ['Before', ['2024-03-05'], true],
  ['After', ['2024-03-04'], false],
  ['After', ['2024-03-03'], true],
  ['Range', ['2024-03-04', '2024-03-04'], true],
  ['Range', ['2024-03-01', '2024-03-03'], false],
  ['Range', ['2024-03-09'], true],
] as const)(
  'the filter "%s" %j shows a bill of 4 March, 00:30 in the Philippines: %s',
  (filterType, dates, isShown) => {
    expect(filterByDate({ filterType, dates: [...dates] }, '2024-03-03T16:30:00.000Z')).toBe(isShown);
  },
);
