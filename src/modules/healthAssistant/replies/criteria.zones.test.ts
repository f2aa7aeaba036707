/*
 * Checks how the chatbot reads dates and search criteria, and how it introduces search results.
 * The current day is passed in, so the expected dates don't depend on when the tests run.
 */
import { toInstant } from '@/core/dates/instants';

import { clarifyDate, parseCriteria } from './criteria';
import { filteredResultsCopy } from './doctorTexts';

// March 5, 2025 is a Wednesday and March 9 the Sunday of the same week, so "next sunday" is March
// 16 for both.
test.each([
  ['2025-03-05', 'tomorrow', 'March 06, 2025'],
  ['2025-03-05', 'Next Monday', 'March 10, 2025'],
  ['2025-03-05', 'next sunday', 'March 16, 2025'],
  ['2025-03-09', 'next sunday', 'March 16, 2025'],
  ['2025-03-05', 'yesterday', ''],
])('on %s, converts "%s" to "%s"', (today, text, date) => {
  expect(clarifyDate(text, toInstant(today))).toBe(date);
});

// The empty location is dropped, which leaves two results for three criteria.
test.each([
  [{ appointmentdate: 'march 05, 2025', appointmenttime: 'Morning', location: '' }, [true, true]],
  [{ appointmentdate: 'February 30, 2025', appointmenttime: 'night', hmo: 'Unknown' }, [false, false, false]],
])('leaves out empty criteria, and checks the others: %j', (criteria, expectedValidity) => {
  const searchArguments = parseCriteria(criteria);
  expect(searchArguments.map(({ valid }) => valid)).toEqual(expectedValidity);
});

test.each([
  [{ time: ['noon'] }, ''],
  [
    { hmos: [{ name: 'Lingap' }], date: '2025-03-05' },
    ' that are affiliated with Lingap, and available on March 05, 2025:',
  ],
])('describes the results of a search with the filters %j', (filters, expectedEnd) => {
  const text = filteredResultsCopy({ specializations: [{ name: 'Urology' }], limit: 20, ...filters });
  expect(text).toBe(`Sure thing! Here are some of our Urology doctors${expectedEnd}`);
});
