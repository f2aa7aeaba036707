import { type Time, toInstant } from '@/core/dates/instants';
import { timeFormat } from '@/core/dates/patterns';
import type { ScheduleEntry } from '@/modules/queueTokens/types';

/**
 * The opening hours of a clinic on one day, as Philippine times of day. Ignore the date and the "Z": for example,
 * "1970-01-01T08:00:00Z" is 8 a.m. The times can be missing, for example if a clinic only accepts appointments.
 */
export type Hours = Pick<ScheduleEntry, 'starttime' | 'endtime'>;

export const dayInMillis = 24 * 3_600_000;

/** Returns the time since midnight in milliseconds. For example, "1970-01-01T08:00:00Z" returns 8 hours. */
export function getMillisOfDay(time: Time): number {
  const date = toInstant(time);
  return date.valueOf() - date.startOf('day').valueOf();
}

/**
 * Returns the opening hours in milliseconds since midnight, or `undefined` if the clinic has no set hours. `end` is
 * `dayInMillis` or more if the clinic closes at midnight or later.
 */
export function getMillisRange({ starttime, endtime }: Hours) {
  const start = getMillisOfDay(starttime);
  const end = getMillisOfDay(endtime);
  const hasSetHours = !Number.isNaN(start) && !Number.isNaN(end);
  if (!hasSetHours) return undefined;
  return { start, end: end > start ? end : end + dayInMillis };
}

const getStart = (hours: Hours) => getMillisRange(hours)?.start ?? dayInMillis;

/** Sorts opening hours by their start. Days without set hours come last. */
export const compareByStart = (a: Hours, b: Hours): number => getStart(a) - getStart(b);

/** Returns a text such as "9:00 AM - 12:00 PM", or '' if the clinic has no set hours. */
export function formatHours(hours: Hours, separator: string, pattern = timeFormat): string {
  if (!getMillisRange(hours)) return '';
  const times = [hours.starttime, hours.endtime].map((time) => toInstant(time).format(pattern));
  return times.join(separator);
}
