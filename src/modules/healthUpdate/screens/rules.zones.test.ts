/*
 * Checks rules of the questionnaire with tables of cases: the order of steps, the screen time
 * assessment, bedtime options, amounts with units and the description of an appointment. The
 * functions are called directly, without rendering a screen. Each row lists the inputs first and
 * the expected results last.
 */
import { getCurrentTime } from '@/core/clock';

import { toAmountWithUnit } from '../answers/amountPerBottle';
import { ageGroupExtractor, assessmentTextExtractor } from './steps/development/assessment';
import { getTimeOptions } from './steps/development/Bedtime';
import { pickSequence } from './steps/sequences';
import { describeAppointment } from './useFormEvents';

// In version 2, an infant's fifth step changes between 5 and 6 months. The `undefined` in the last
// row means that this sequence has fewer than five steps. `as const` keeps the literal types of
// the versions, reasons and age groups.
it.each([
  [1, 'q1_c1-regular_checkup', 'early-childhood', 40, 'allergies'],
  [2, 'c1-regular_checkup', 'infant', 5, 'allergies'],
  [2, 'c1-regular_checkup', 'infant', 6, 'developmentConcerns'],
  [2, 'c1-regular_checkup', 'early-childhood', 3, 'school'],
  [1, 'q1_c2-unwell', 'infant', 6, 'otherConcerns'],
  [2, 'c3-other', 'infant', 6, undefined],
] as const)(
  'picks the fifth step for version %i, reason %s, age group %s and %i months: %s',
  (version, reasonID, ageGroup, months, expectedStep) => {
    const steps = pickSequence(reasonID, { version, ageGroup, months });
    expect(steps[4]).toBe(expectedStep);
  },
);

// One hour is "Moderate" at 24 months but "Good!" at 25, so these rows pin down the limit between
// two age groups.
it.each([
  [18, 0, 'Perfect!'],
  [18, 2.5, 'Much higher than recommended'],
  [19, 0.5, 'Moderate'],
  [24, 1, 'Moderate'],
  [25, 1, 'Good!'],
  [70, 1.5, 'Slightly High'],
])('assesses the screen time of a child who is %i months old: %d hours are "%s"', (ageInMonths, hours, title) => {
  expect(assessmentTextExtractor(ageGroupExtractor(ageInMonths), hours).title).toBe(title);
});

// The list wraps around midnight and ends with the start time itself: 9:00 PM gives 9:30 PM first
// and 9:00 PM last. Without a start it begins at midnight.
it.each([
  [undefined, '12:00 AM', '11:30 PM'],
  ['9:00 PM', '9:30 PM', '9:00 PM'],
  ['11:30 PM', '12:00 AM', '11:30 PM'],
])('offers all half hours of a day, starting after %s', (start, firstTime, lastTime) => {
  const timeOptions = getTimeOptions(start);
  expect([timeOptions.length, timeOptions[0], timeOptions.at(-1)]).toEqual([48, firstTime, lastTime]);
});

const milliliters = { unit: { id: 'id_ml', label: 'ml' } };
// A unit typed into the answer is recognised in capitals and stored in `extradata`. Without any
// unit, a number gets "oz". A decimal comma becomes a point, text that isn't a plain amount stays
// as it is, and a blank answer gets no unit.
it.each([
  ['4', undefined, '4 oz', undefined],
  ['4', milliliters, '4 ml', milliliters],
  ['120ML ', undefined, '120 ml', milliliters],
  ['7,5', undefined, '7.5 oz', undefined],
  ['about 4 oz', undefined, 'about 4 oz', undefined],
  [' ', milliliters, '', milliliters],
])('adds the unit to the amount %p', (answer, extradata, expectedAnswer, expectedExtradata) => {
  expect(toAmountWithUnit({ answer, extradata })).toEqual({ answer: expectedAnswer, extradata: expectedExtradata });
});

// Days are cut towards zero, so -30 hours are -1 day, not -2. The hours are far from multiples of
// 24, so the moment between creating the date and describing it can't change the result.
it.each([
  [30, undefined, '1d'],
  [20, 'i', 'invite0d'],
  [-30, undefined, '-1d'],
])('describes an appointment in %i hours with its number of whole days', (hours, invitetoken, expectedDays) => {
  const date = getCurrentTime().add(hours, 'hour').toISOString();
  expect(describeAppointment({ date, invitetoken })).toBe(`apptD:${date};appt:${expectedDays}`);
});
