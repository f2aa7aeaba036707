/*
 * Checks how weekly opening hours become texts and how appointments are grouped into sections. The
 * schedule entries are built from plain hour numbers and shared by the assertions, so one set of
 * inputs runs through the per-day, per-text and per-range functions.
 */
import { withTimezoneNote } from '@/core/dates/philippineTime';
import type { ScheduleEntry } from '@/modules/queueTokens/types';

import { SectionScheduleSortByType, SectionScheduleSortByYear } from './sections';
import { formatAggregatedDays, makeSchedulesAggregated, scheduleAgg, scheduleText } from './weeklyTexts';

/**
 * Counts the hours from the Unix epoch, so 9 gives 1970-01-01T09:00:00.000Z. The expected text is
 * "9:00 AM", so the UTC hour is the clinic's hour and must not be shifted.
 */
const formatTime = (hour: number) => new Date(hour * 3_600_000).toISOString();

const createTwoHours = (dayofweek: number, startHour: number): ScheduleEntry => ({
  dayofweek,
  starttime: formatTime(startHour),
  endtime: formatTime(startHour + 2),
});

const wednesdayMorning = createTwoHours(2, 9);
const mondayAfternoon = createTwoHours(0, 14);
const mondayMorning = createTwoHours(0, 9);
const fridayMorning = createTwoHours(4, 9);

test('formats the opening hours of each weekday in the clinic’s own time', () => {
  const schedule = [wednesdayMorning, mondayAfternoon, mondayMorning, fridayMorning];
  const morningText = withTimezoneNote('9:00 AM - 11:00 AM');
  const afternoonText = withTimezoneNote('2:00 PM - 4:00 PM');
  expect(scheduleAgg({ schedule })).toEqual({ 0: [morningText, afternoonText], 2: [morningText], 4: [morningText] });
  expect(scheduleText({ schedule: [wednesdayMorning, mondayAfternoon] })).toBe(
    `Mon ${afternoonText}\nWed ${morningText}`,
  );
  // Without times, the schedule type becomes the text of that day.
  const entryWithoutHours = { dayofweek: 5, starttime: '', endtime: '', scheduletype: 'By Appointment' };
  expect(scheduleAgg({ schedule: [entryWithoutHours] })).toEqual({ 5: ['By Appointment'] });
  // Monday has two texts, while Wednesday and Friday share a single one, so only the latter two
  // are merged.
  expect(makeSchedulesAggregated(schedule).map(({ days }) => days)).toEqual([[0], [2, 4]]);

  expect(formatAggregatedDays([0, 1, 2, 4])).toBe('Mon - Wed, Fri');
  expect(formatAggregatedDays([0, 1])).toBe('Mon - Tue');
  expect(formatAggregatedDays([0, 2])).toBe('Mon, Wed');
});

test('groups appointments by category, or by their year in the Philippines', () => {
  const juneAppointment = { date: '2029-06-01T00:00:00Z' };
  // In the Philippines (UTC+8) this is midnight on 1 January 2030, so the appointment counts for
  // 2030.
  const newYearAppointment = { date: '2029-12-31T16:00:00Z' };
  const appointments = {
    denied: { token1: [juneAppointment] },
    future: { token1: [newYearAppointment, juneAppointment] },
    now: { token1: [juneAppointment] },
    lastUpdated: 'today',
  };
  const typeSections = SectionScheduleSortByType(appointments, 'token1').sectionArray;
  const indexesByType = typeSections.map(({ data }) => data.map(({ index }) => index));
  // An index joins the category and the position in the input. June is `future_1` but comes first,
  // because the section is ordered by date.
  expect(indexesByType).toEqual([['future_1', 'future_0'], ['denied_0']]);

  const yearSections = SectionScheduleSortByYear(appointments, 'token1').sectionArray;
  const countsByYear = yearSections.map(({ date: year, data }) => `${year}: ${data.length}`);
  expect(countsByYear).toEqual(['2029: 2', '2030: 1']);
});
