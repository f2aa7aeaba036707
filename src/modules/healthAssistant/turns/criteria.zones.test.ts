import { toInstant } from '@/core/dates/instants';

import { argumentsOf, clarifyDate } from './criteria';
import { filteredResultsCopy } from './doctorTexts';

test.each([
  ['2025-03-05', 'tomorrow', 'March 06, 2025'],
  ['2025-03-05', 'Next Monday', 'March 10, 2025'],
  ['2025-03-05', 'next sunday', 'March 16, 2025'],
  ['2025-03-09', 'next sunday', 'March 16, 2025'],
  ['2025-03-05', 'yesterday', ''],
])('on %s, "%s" is "%s"', (today, words, day) => {
  expect(clarifyDate(words, toInstant(today))).toBe(day);
});

test.each([
  [{ appointmentdate: 'march 05, 2025', appointmenttime: 'Morning', location: '' }, [true, true]],
  [{ appointmentdate: 'February 30, 2025', appointmenttime: 'night', hmo: 'Unknown' }, [false, false, false]],
])('leaves empty criteria out and judges the others: %j', (criteria, valid) => {
  expect(argumentsOf(criteria).map((one) => one.valid)).toEqual(valid);
});

test.each([
  [{ time: ['noon'] }, ''],
  [
    { hmos: [{ name: 'Lingap' }], date: '2025-03-05' },
    ' that are affiliated with Lingap, and available on March 05, 2025:',
  ],
])('introduces a search by %j', (filters, end) => {
  const copy = filteredResultsCopy({ specializations: [{ name: 'Urology' }], limit: 20, ...filters });
  expect(copy).toBe(`Sure thing! Here are some of our Urology doctors${end}`);
});
