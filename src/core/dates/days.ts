import type { Dayjs } from 'dayjs';

import { type Time, toInstant } from './instants';
import { calendarDateFormat } from './patterns';
import { toPhilMoment } from './philippineTime';

/** Weekdays count from Sunday in dates and from Monday in the back end: 1 turns the first into the second, 6 back. */
export const shifter = (weekday: number, n: number): number => (((weekday - n) % 7) + 7) % 7;

/**
 * The nearest allowed day that is not before now, as a Philippine value: `date` itself when it will do, else today,
 * else the next allowed day at this time of day. `shift` gives the numbering of the allowed weekdays.
 * @unused
 */
export function getNearestDate(date: Dayjs, shift = 0, allowedWeekdays = [0, 1, 2, 3, 4, 5, 6], now?: Time): Dayjs {
  const nowPH = toPhilMoment(now);
  const isAllowed = (day: Dayjs) => allowedWeekdays.includes(shifter(day.day(), shift));

  if (isAllowed(date) && !date.isBefore(nowPH)) return date;
  const today = shifter(nowPH.day(), shift);
  const daysAway = allowedWeekdays.map((weekday) => shifter(weekday, today));
  return nowPH.add(Math.min(...daysAway), 'day');
}

/** The days of an availability number, Monday first, "1" for an available one: Monday is its lowest bit. */
export const decimalToDayBitString = (mask: number): string =>
  Array.from({ length: 7 }, (_, weekday) => (mask >> weekday) & 1).join('');

/** Whether a weekday (0 is Monday) is available in the text of `decimalToDayBitString`. */
export const bitDayIsAvailable = (days: string, weekday: number): boolean => days[weekday] === '1';

/** Whether a day (1 is Monday) is set in an availability number. @unused */
export const BitDayCheck = (mask: number, day: number): boolean =>
  bitDayIsAvailable(decimalToDayBitString(mask), day - 1);

/** The days from start to end, both included, counted in UTC. Without a readable end it is the start alone. @unused */
export function dateEnumerator(start?: Time | null, end?: Time | null, pattern = calendarDateFormat): string[] {
  const first = toInstant(start);
  const last = toInstant(end ?? '');
  if (!first.isValid()) return [];
  const count = last.isValid() ? last.startOf('day').diff(first.startOf('day'), 'day') + 1 : 1;
  return Array.from({ length: Math.max(0, count) }, (_, days) => first.add(days, 'day').format(pattern));
}

/** Weekdays in rising order as their unbroken runs: "Mon - Wed" and "Fri". */
export function formatDayRanges(days: number[], names: Readonly<Record<number, string>>): string[] {
  const firsts = days.filter((day) => !days.includes(day - 1));
  const lasts = days.filter((day) => !days.includes(day + 1));
  return firsts.map((first, run) => [...new Set([first, lasts[run] ?? first])].map((day) => names[day]).join(' - '));
}
