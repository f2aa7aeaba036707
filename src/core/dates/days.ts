import type { Dayjs } from 'dayjs';

import { type Time, toInstant } from './instants';
import { calendarDateFormat } from './patterns';
import { toPhilMoment } from './philippineTime';

/**
 * Converts a weekday between two numberings. In dates, 0 is Sunday. In the back end, 0 is Monday. An offset of 1
 * converts the first numbering to the second, and 6 converts it back. Adding 7 is needed because `%` keeps the sign of
 * a negative number.
 */
export const shifter = (weekday: number, offset: number): number => (((weekday - offset) % 7) + 7) % 7;

/**
 * Returns `date` if it is in the future and its weekday is allowed. Otherwise returns the next allowed day from today,
 * at the current time of day. All dates are Philippine times. `offset` is 1 if `allowedWeekdays` contains the back
 * end's weekdays, in which 0 is Monday.
 * @unused
 */
export function getNearestDate(date: Dayjs, offset = 0, allowedWeekdays = [0, 1, 2, 3, 4, 5, 6], now?: Time): Dayjs {
  const philippineNow = toPhilMoment(now);
  /** Returns the weekday in the numbering of `allowedWeekdays`. */
  const getWeekday = (day: Dayjs) => shifter(day.day(), offset);
  const isAllowedWeekday = allowedWeekdays.includes(getWeekday(date));
  const isPast = date.isBefore(philippineNow);
  if (isAllowedWeekday && !isPast) return date;

  const currentWeekday = getWeekday(philippineNow);
  // `shifter` subtracts the current weekday: on a Friday, it returns 0 for Friday, 1 for Saturday, and 6 for Thursday.
  const daysUntilAllowedWeekdays = allowedWeekdays.map((weekday) => shifter(weekday, currentWeekday));
  const daysUntilNearestDate = Math.min(...daysUntilAllowedWeekdays);
  return philippineNow.add(daysUntilNearestDate, 'day');
}

/**
 * Converts available weekdays from a number to a string, with one character for each weekday from Monday to Sunday. "1"
 * means that the doctor is available. The lowest bit of the number is Monday.
 */
export const decimalToDayBitString = (availabilityMask: number): string =>
  Array.from({ length: 7 }, (_, weekday) => (availabilityMask >> weekday) & 1).join('');

/** Whether a weekday is available in a string from `decimalToDayBitString`. 0 is Monday. */
export const bitDayIsAvailable = (availabilityString: string, weekday: number): boolean =>
  availabilityString[weekday] === '1';

/**
 * Whether the doctor is available on a weekday. `weekday` 1 is Monday, and so is the lowest bit of `availabilityMask`.
 * @unused
 */
export const BitDayCheck = (availabilityMask: number, weekday: number): boolean =>
  bitDayIsAvailable(decimalToDayBitString(availabilityMask), weekday - 1);

/** Lists the days from start to end, including both, in UTC. Without a valid end, lists only the start. @unused */
export function dateEnumerator(start?: Time | null, end?: Time | null, pattern = calendarDateFormat): string[] {
  // `toInstant` converts `undefined` to the current time. So without a start, the list begins today.
  const firstDay = toInstant(start);
  // A missing end must not become today. For '', `toInstant` returns an invalid date.
  const lastDay = toInstant(end ?? '');
  if (!firstDay.isValid()) return [];
  const dayCount = lastDay.isValid() ? lastDay.startOf('day').diff(firstDay.startOf('day'), 'day') + 1 : 1;
  return Array.from({ length: Math.max(0, dayCount) }, (_, index) => firstDay.add(index, 'day').format(pattern));
}

/** Groups consecutive weekdays: Monday to Wednesday and Friday become ["Mon - Wed", "Fri"]. Expects sorted weekdays. */
export function formatDayRanges(weekdays: number[], weekdayNames: Readonly<Record<number, string>>): string[] {
  // A range starts after a gap and ends before a gap. So both lists have the same length.
  const rangeStarts = weekdays.filter((weekday) => !weekdays.includes(weekday - 1));
  const rangeEnds = weekdays.filter((weekday) => !weekdays.includes(weekday + 1));
  return rangeStarts.map((start, index) => {
    const end = rangeEnds[index] ?? start;
    const rangeLimits = start === end ? [start] : [start, end];
    return rangeLimits.map((weekday) => weekdayNames[weekday]).join(' - ');
  });
}
