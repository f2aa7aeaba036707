import { Dates } from '@/components/inputs/calendarNames';
import { formatDayRanges } from '@/core/dates/days';
import { withTimezoneNote } from '@/core/dates/philippineTime';
import type { ScheduleEntry } from '@/modules/queueTokens/types';
import { compareByStart, formatHours } from '@/modules/selectors/schedules/hours';

type ClinicSchedule = { schedule?: ScheduleEntry[] };

/** The weekdays from Monday to Sunday, with the same numbers as in `ScheduleEntry`. */
const allWeekdays = [0, 1, 2, 3, 4, 5, 6];

const compareWeekdays = (a: ScheduleEntry, b: ScheduleEntry) => a.dayofweek - b.dayofweek;

/**
 * Returns a text such as "9:00 AM - 12:00 PM". If no hours are set, returns the type of the schedule, such as "By
 * Appointment".
 */
function formatEntry(entry: ScheduleEntry): string {
  const hoursText = formatHours(entry, ' - ');
  return hoursText ? withTimezoneNote(hoursText) : (entry.scheduletype ?? '');
}

/** Returns the opening hours of each weekday as texts. Leaves out the weekdays when the clinic is closed. */
export function scheduleAgg({ schedule = [] }: ClinicSchedule): Record<number, string[]> {
  const hoursByWeekday: Record<number, string[]> = {};
  for (const weekday of allWeekdays) {
    const entriesOfDay = schedule.filter(({ dayofweek }) => dayofweek === weekday).sort(compareByStart);
    if (entriesOfDay.length) hoursByWeekday[weekday] = entriesOfDay.map(formatEntry);
  }
  return hoursByWeekday;
}

/** Formats the schedule with one line for each entry, such as "Mon 9:00 AM - 12:00 PM". @unused */
export function scheduleText({ schedule = [] }: ClinicSchedule, prefix = ''): string {
  const sortedEntries = [...schedule].sort(compareWeekdays);
  const lines = sortedEntries.map((entry) => `${Dates.short.day[entry.dayofweek]} ${formatEntry(entry)}`);
  return lines.length ? prefix + lines.join('\n') : 'No available dates';
}

/** Groups the weekdays that have the same opening hours. @unused */
export function makeSchedulesAggregated(schedule: ScheduleEntry[] = [], allowedWeekdays = allWeekdays) {
  const groups = new Map<string, { days: number[]; times: ScheduleEntry[] }>();
  for (const weekday of allWeekdays) {
    const entriesOfDay = schedule.filter(({ dayofweek }) => dayofweek === weekday);
    if (!entriesOfDay.length || !allowedWeekdays.includes(weekday)) continue;
    // Weekdays with the same opening hours get the same key.
    const entryTexts = entriesOfDay.map((entry) => [formatEntry(entry), entry.scheduletype].join());
    const groupKey = entryTexts.join();
    const group = groups.get(groupKey) ?? { days: [], times: entriesOfDay };
    group.days.push(weekday);
    groups.set(groupKey, group);
  }
  return [...groups.values()];
}

/** Formats weekdays as "Mon - Wed, Fri". Expects sorted weekdays. @unused */
export const formatAggregatedDays = (weekdays: number[]): string =>
  formatDayRanges(weekdays, Dates.short.day).join(', ');
