import { type Time, toInstant } from '@/core/dates/instants';
import { timeFormat } from '@/core/dates/patterns';
import type { ScheduleEntry } from '@/modules/queueTokens/types';

export type Hours = Pick<ScheduleEntry, 'starttime' | 'endtime'>;

export const dayInMillis = 24 * 3_600_000;

/** The time of day that a value's UTC fields give, in milliseconds. */
export function getMillisOfDay(time: Time): number {
  const moment = toInstant(time);
  return moment.valueOf() - moment.startOf('day').valueOf();
}

/**
 * From when to when, in milliseconds of the day. Who closes at midnight or later closes on the next day. On a day without
 * set hours, such as one "By Appointment", there are none: it can be booked, but nothing is counted from its hours.
 */
export function getMillisRange({ starttime, endtime }: Hours) {
  const [start, end] = [getMillisOfDay(starttime), getMillisOfDay(endtime)];
  if (Number.isNaN(start + end)) return undefined;
  return { start, end: end > start ? end : end + dayInMillis };
}

const startOf = (hours: Hours) => getMillisRange(hours)?.start ?? dayInMillis;

/** The earliest first, and those without set hours last. */
export const compareByStart = (a: Hours, b: Hours): number => startOf(a) - startOf(b);

/** "9:00 AM - 12:00 PM"; empty without set hours. */
export const formatHours = (hours: Hours, separator: string, pattern = timeFormat): string =>
  getMillisRange(hours)
    ? [hours.starttime, hours.endtime].map((time) => toInstant(time).format(pattern)).join(separator)
    : '';
