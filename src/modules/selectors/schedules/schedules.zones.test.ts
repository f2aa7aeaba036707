import { formatAggregatedDays } from './formatAggregatedDays';
import { getGroupedSchedules } from './getGroupedSchedules';

test.each([
  [[], ''],
  [[1, 0], 'Monday and Tuesday'],
  [[0, 1, 3], 'Monday, Tuesday, and Thursday'],
  [[0, 1, 2, 4], 'Monday to Wednesday, and Friday'],
  [[0, 2, 3, 4], 'Monday, Wednesday to Friday'],
])('the days %j are "%s"', (days, text) => expect(formatAggregatedDays(days)).toBe(text));

const mornings = (dayofweek: number, scheduletype: string, notes?: string) => ({
  dayofweek,
  scheduletype,
  notes,
  starttime: '1970-01-01T08:00:00.000Z',
  endtime: '1970-01-01T12:00:00.000Z',
});

test.each([
  [
    [mornings(0, 'walk-in'), mornings(1, 'By Appointment'), mornings(9, 'Walk-In')],
    ['Monday and Tuesday 8:00 am-12:00 pm (By Appointments only on Tuesdays) (Walk-Ins only on Mondays)'],
  ],
  [
    [mornings(0, '', 'Ring the bell'), mornings(1, 'Walk-In')],
    ['Monday 8:00 am-12:00 pm Ring the bell', 'Tuesday 8:00 am-12:00 pm (Walk-Ins only)'],
  ],
  [
    [0, 1].flatMap((day) => [mornings(day, 'Walk-In'), mornings(day, 'By Appointment')]),
    ['Monday and Tuesday 8:00 am-12:00 pm'],
  ],
  [[{ ...mornings(5, 'By Appointment'), starttime: '', endtime: '' }], ['Saturday  (By Appointments only)']],
])('days with the same hours and notes make one block (%#)', (schedule, lines) => {
  const written = getGroupedSchedules(schedule).map(({ days, slots }) =>
    [days, ...slots.flatMap(({ time, info }) => [time, ...info.map(({ label, notes }) => label + notes)])].join(' '),
  );
  expect(written).toEqual(lines);
});
