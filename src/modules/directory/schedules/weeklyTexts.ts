import { Dates } from '@/components/inputs/calendarNames';
import { formatDayRanges } from '@/core/dates/days';
import { withTimezoneNote } from '@/core/dates/philippineTime';
import type { ScheduleEntry } from '@/modules/queueTokens/types';
import { compareByStart, formatHours } from '@/modules/selectors/schedules/hours';

type WithHours = { schedule?: ScheduleEntry[] };

const week = [0, 1, 2, 3, 4, 5, 6];
const byDay = (a: ScheduleEntry, b: ScheduleEntry) => a.dayofweek - b.dayofweek;

/** "9:00 AM - 12:00 PM"; without set hours "By Appointment". */
const hoursOf = (entry: ScheduleEntry) => withTimezoneNote(formatHours(entry, ' - ')) || (entry.scheduletype ?? '');

/** By weekday, the earliest first. */
function scheduleObjectAgg(entries: ScheduleEntry[] = []): Record<number, ScheduleEntry[]> {
  const days = week.map(
    (day) => [day, entries.filter(({ dayofweek }) => dayofweek === day).sort(compareByStart)] as const,
  );
  return Object.fromEntries(days.filter(([, hours]) => hours.length));
}

/** The same in words. */
export const scheduleAgg = ({ schedule }: WithHours): Record<number, string[]> =>
  Object.fromEntries(Object.entries(scheduleObjectAgg(schedule)).map(([day, hours]) => [day, hours.map(hoursOf)]));

/** @unused */
export function scheduleText({ schedule = [] }: WithHours, prefix = ''): string {
  const lines = [...schedule].sort(byDay).map((entry) => `${Dates.short.day[entry.dayofweek]} ${hoursOf(entry)}`);
  return lines.length ? prefix + lines.join('\n') : 'No available dates';
}

/** Days with the same hours stand together. @unused */
export function makeSchedulesAggregated(entries: ScheduleEntry[] = [], allowedDays = week) {
  const groups = new Map<string, { days: number[]; times: ScheduleEntry[] }>();
  for (const day of week.filter((one) => allowedDays.includes(one))) {
    const times = entries.filter(({ dayofweek }) => dayofweek === day);
    if (!times.length) continue;
    const key = times.map((entry) => [hoursOf(entry), entry.scheduletype]).join();
    groups.set(key, groups.get(key) ?? { days: [], times });
    groups.get(key)?.days.push(day);
  }
  return [...groups.values()];
}

/** "Mon - Wed, Fri", of days in rising order. @unused */
export const formatAggregatedDays = (days: number[]): string => formatDayRanges(days, Dates.short.day).join(', ');
