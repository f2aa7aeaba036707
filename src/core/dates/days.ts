import type { Dayjs } from 'dayjs';

import { type Time, toInstant } from './instants';
import { calendarDateFormat } from './patterns';
import { toPhilMoment } from './philippineTime';

/** Converts any number to a weekday from 0 to 6: 7 becomes 0, and -1 becomes 6. */
const wrapWeekday = (weekday: number): number => {
  const remainder = weekday % 7;
  // `%` keeps the sign of a negative number.
  return (remainder + 7) % 7;
};

/**
 * Dates count the weekdays from 0 for Sunday, but the back end counts from 0 for Monday. The offset 1 converts a date's
 * weekday for the back end, and the offset 6 converts a weekday from the back end.
 */
export const shifter = (weekday: number, offset: number): number => wrapWeekday(weekday - offset);

/**
 * Returns `date` if it is in the future and its weekday is allowed. Otherwise returns the next allowed day from today,
 * at the current time of day. All dates are Philippine times. `firstWeekday` is the weekday that has the number 0 in
 * `allowedWeekdays`: 0 for Sunday, or 1 for Monday.
 * @unused
 */
export function getNearestDate(
  date: Dayjs,
  firstWeekday = 0,
  allowedWeekdays = [0, 1, 2, 3, 4, 5, 6],
  now?: Time,
): Dayjs {
  const philippineNow = toPhilMoment(now);
  const getWeekday = (day: Dayjs) => wrapWeekday(day.day() - firstWeekday);
  const isAllowedWeekday = allowedWeekdays.includes(getWeekday(date));
  const isPast = date.isBefore(philippineNow);
  if (isAllowedWeekday && !isPast) return date;

  const currentWeekday = getWeekday(philippineNow);
  // For example, on a Friday: 0 days until Friday, 1 until Saturday, and 6 until Thursday.
  const daysUntilAllowedWeekdays = allowedWeekdays.map((weekday) => wrapWeekday(weekday - currentWeekday));
  const daysUntilNearest = Math.min(...daysUntilAllowedWeekdays);
  return philippineNow.add(daysUntilNearest, 'day');
}

/**
 * Converts a bit mask of available weekdays to a string with one character for each weekday, from Monday to Sunday. "1"
 * means that the doctor is available. The lowest bit is Monday.
 */
export const decimalToDayBitString = (availabilityMask: number): string =>
  Array.from({ length: 7 }, (_, weekday) => (availabilityMask >> weekday) & 1).join('');

/**
 * Whether the doctor is available on a weekday, according to a string from `decimalToDayBitString`. Weekday 0 is
 * Monday.
 */
export const bitDayIsAvailable = (availabilityString: string, weekday: number): boolean =>
  availabilityString[weekday] === '1';

/**
 * Whether the doctor is available on a weekday. `isoWeekday` is 1 for Monday and 7 for Sunday. The lowest bit of
 * `availabilityMask` is Monday.
 * @unused
 */
export function BitDayCheck(availabilityMask: number, isoWeekday: number): boolean {
  const availabilityString = decimalToDayBitString(availabilityMask);
  const weekdayFromZero = isoWeekday - 1;
  return bitDayIsAvailable(availabilityString, weekdayFromZero);
}

/**
 * Lists the days from start to end, including both, in UTC. The default start is today. Without a valid end, lists only
 * the start. If the start is invalid or `null`, the list is empty.
 * @unused
 */
export function dateEnumerator(start?: Time | null, end?: Time | null, pattern = calendarDateFormat): string[] {
  const firstDay = toInstant(start);
  // Without an end, `lastDay` has to be invalid. `toInstant(undefined)` would return the current time.
  const lastDay = toInstant(end ?? null);
  if (!firstDay.isValid()) return [];
  if (!lastDay.isValid()) return [firstDay.format(pattern)];

  const dayCount = lastDay.startOf('day').diff(firstDay.startOf('day'), 'day') + 1;
  return Array.from({ length: Math.max(0, dayCount) }, (_, index) => firstDay.add(index, 'day').format(pattern));
}

/** Groups consecutive weekdays: Monday to Wednesday and Friday become ["Mon - Wed", "Fri"]. Expects sorted weekdays. */
export function formatDayRanges(weekdays: number[], weekdayNames: Readonly<Record<number, string>>): string[] {
  // A range starts after a gap and ends before a gap. So both lists have the same length.
  const rangeStarts = weekdays.filter((weekday) => !weekdays.includes(weekday - 1));
  const rangeEnds = weekdays.filter((weekday) => !weekdays.includes(weekday + 1));
  return rangeStarts.map((start, index) => {
    const end = rangeEnds[index] ?? start;
    const startName = weekdayNames[start] ?? '';
    const endName = weekdayNames[end] ?? '';
    return start === end ? startName : `${startName} - ${endName}`;
  });
}
