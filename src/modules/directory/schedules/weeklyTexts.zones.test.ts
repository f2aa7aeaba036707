import { withTimezoneNote } from '@/core/dates/philippineTime';
import type { ScheduleEntry } from '@/modules/queueTokens/types';

import { SectionScheduleSortByType, SectionScheduleSortByYear } from './sections';
import { formatAggregatedDays, makeSchedulesAggregated, scheduleAgg, scheduleText } from './weeklyTexts';

const at = (hour: number) => new Date(hour * 3_600_000).toISOString();
const hours = (dayofweek: number, from: number) => ({ dayofweek, starttime: at(from), endtime: at(from + 2) });
const schedule = [hours(2, 9), hours(0, 14), hours(0, 9), hours(4, 9)] as ScheduleEntry[];

test('a week’s hours stand by day, in the clinic’s own time', () => {
  const [morning, afternoon] = ['9:00 AM - 11:00 AM', '2:00 PM - 4:00 PM'].map((hours) => withTimezoneNote(hours));
  expect(scheduleAgg({ schedule })).toEqual({ 0: [morning, afternoon], 2: [morning], 4: [morning] });
  expect(scheduleText({ schedule: schedule.slice(0, 2) })).toBe(`Mon ${afternoon}\nWed ${morning}`);
  const unset = { dayofweek: 5, starttime: '', endtime: '', scheduletype: 'By Appointment' };
  expect(scheduleAgg({ schedule: [unset] })).toEqual({ 5: ['By Appointment'] });
  expect(makeSchedulesAggregated(schedule).map(({ days }) => days)).toEqual([[0], [2, 4]]);
  expect(
    [
      [0, 1, 2, 4],
      [0, 1],
      [0, 2],
    ].map(formatAggregatedDays),
  ).toEqual(['Mon - Wed, Fri', 'Mon - Tue', 'Mon, Wed']);
});

test('appointments stand in sections by type or by Philippine year', () => {
  const [june, newYear] = [{ date: '2029-06-01T00:00:00Z' }, { date: '2029-12-31T16:00:00Z' }];
  const cards = { denied: { a: [june] }, future: { a: [newYear, june] }, now: { a: [june] }, lastUpdated: 'today' };
  const byType = SectionScheduleSortByType(cards, 'a').sectionArray;
  expect(byType.map(({ data }) => data.map(({ index }) => index))).toEqual([['future_1', 'future_0'], ['denied_0']]);
  const byYear = SectionScheduleSortByYear(cards, 'a').sectionArray;
  expect(byYear.map(({ date, data }) => `${date}: ${data.length}`)).toEqual(['2029: 2', '2030: 1']);
});
