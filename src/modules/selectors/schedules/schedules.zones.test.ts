/*
 * Checks the texts for weekdays and the grouping of schedules. The first table calls
 * `formatAggregatedDays` directly, and the second flattens each group from `getGroupedSchedules`
 * into one string, so a change in order, labels or notes fails the comparison.
 */
import { formatAggregatedDays } from './formatAggregatedDays';
import { getGroupedSchedules } from './getGroupedSchedules';

test.each([
  [[], ''],
  [[1, 0], 'Monday and Tuesday'],
  [[0, 1, 3], 'Monday, Tuesday, and Thursday'],
  [[0, 1, 2, 4], 'Monday to Wednesday, and Friday'],
  [[0, 2, 3, 4], 'Monday, Wednesday to Friday'],
])('formats the weekdays %j as "%s"', (weekdays, text) => expect(formatAggregatedDays(weekdays)).toBe(text));

/** Creates an entry of a schedule from 8 a.m. to 12 p.m. */
const createMorningEntry = (dayofweek: number, scheduletype: string, notes?: string) => ({
  dayofweek,
  scheduletype,
  notes,
  starttime: '1970-01-01T08:00:00.000Z',
  endtime: '1970-01-01T12:00:00.000Z',
});

// In the first case, weekday 9 is dropped because groups are built only from weekdays 0 to 6, and
// "walk-in" still matches "Walk-In". An empty type counts as both, so "Ring the bell" appears
// without a label.
test.each([
  [
    [createMorningEntry(0, 'walk-in'), createMorningEntry(1, 'By Appointment'), createMorningEntry(9, 'Walk-In')],
    ['Monday and Tuesday 8:00 am-12:00 pm (By Appointments only on Tuesdays) (Walk-Ins only on Mondays)'],
  ],
  [
    [createMorningEntry(0, '', 'Ring the bell'), createMorningEntry(1, 'Walk-In')],
    ['Monday 8:00 am-12:00 pm Ring the bell', 'Tuesday 8:00 am-12:00 pm (Walk-Ins only)'],
  ],
  [
    [0, 1].flatMap((day) => [createMorningEntry(day, 'Walk-In'), createMorningEntry(day, 'By Appointment')]),
    ['Monday and Tuesday 8:00 am-12:00 pm'],
  ],
  [[{ ...createMorningEntry(5, 'By Appointment'), starttime: '', endtime: '' }], ['Saturday  (By Appointments only)']],
])('groups the weekdays with the same hours and notes (%#)', (schedule, expectedTexts) => {
  // An empty `time` stays in the list, which explains the two spaces after "Saturday".
  const groupTexts = getGroupedSchedules(schedule).map(({ days, slots }) => {
    const slotTexts = slots.flatMap(({ time, info }) => [time, ...info.map(({ label, notes }) => label + notes)]);
    return [days, ...slotTexts].join(' ');
  });
  expect(groupTexts).toEqual(expectedTexts);
});
