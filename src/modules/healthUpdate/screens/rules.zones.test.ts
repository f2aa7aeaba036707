import { getCurrentTime } from '@/core/clock';

import { withUnit } from '../answers/amount';
import { ageGroupExtractor, assessmentTextExtractor } from './steps/development/assessment';
import { getTimeOptions } from './steps/development/Bedtime';
import { pickSequence } from './steps/sequences';
import { describeAppointment } from './useFormEvents';

it.each([
  [1, 'q1_c1-regular_checkup', 'early-childhood', 40, 'allergies'],
  [2, 'c1-regular_checkup', 'infant', 5, 'allergies'],
  [2, 'c1-regular_checkup', 'infant', 6, 'developmentConcerns'],
  [2, 'c1-regular_checkup', 'early-childhood', 3, 'school'],
  [1, 'q1_c2-unwell', 'infant', 6, 'otherConcerns'],
  [2, 'c3-other', 'infant', 6, undefined],
] as const)('version %i, %s, %s of %i months: the fifth step is %s', (version, reason, ageGroup, months, step) => {
  expect(pickSequence(reason, { version, ageGroup, months })[4]).toBe(step);
});

it.each([
  [18, 0, 'Perfect!'],
  [18, 2.5, 'Much higher than recommended'],
  [19, 0.5, 'Moderate'],
  [24, 1, 'Moderate'],
  [25, 1, 'Good!'],
  [70, 1.5, 'Slightly High'],
])('at %i months %d hours of screen time are "%s"', (months, hours, title) => {
  expect(assessmentTextExtractor(ageGroupExtractor(months), hours).title).toBe(title);
});

it.each([
  [undefined, '12:00 AM', '11:30 PM'],
  ['9:00 PM', '9:30 PM', '9:00 PM'],
  ['11:30 PM', '12:00 AM', '11:30 PM'],
])('offers the half hours after %s', (start, first, last) => {
  const times = getTimeOptions(start);
  expect([times.length, times[0], times.at(-1)]).toEqual([48, first, last]);
});

const ml = { unit: { id: 'id_ml', label: 'ml' } };
it.each([
  ['4', undefined, '4 oz', undefined],
  ['4', ml, '4 ml', ml],
  ['120ML ', undefined, '120 ml', ml],
  ['7,5', undefined, '7.5 oz', undefined],
  ['about 4 oz', undefined, 'about 4 oz', undefined],
  [' ', ml, '', ml],
])('saves the amount %p with its unit', (answer, extradata, saved, unit) => {
  expect(withUnit({ answer, extradata })).toEqual({ answer: saved, extradata: unit });
});

it.each([
  [30, undefined, '1d'],
  [20, 'i', 'invite0d'],
  [-30, undefined, '-1d'],
])('counts the whole days to an appointment in %i hours', (hours, invitetoken, days) => {
  const date = getCurrentTime().add(hours, 'hour').toISOString();
  expect(describeAppointment({ date, invitetoken })).toBe(`apptD:${date};appt:${days}`);
});
