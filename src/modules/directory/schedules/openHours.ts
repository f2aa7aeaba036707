import { type Time, toInstant } from '@/core/dates/instants';
import type { Clinic, ScheduleEntry } from '@/modules/queueTokens/types';

export type Hours = Pick<ScheduleEntry, 'starttime' | 'endtime'>;

const wholeDay = 24 * 3_600_000;

/** The time of day that a value's UTC fields give, in milliseconds. */
export function getMillisOfDay(time: Time): number {
  const moment = toInstant(time);
  return moment.valueOf() - moment.startOf('day').valueOf();
}

/** From when to when, in milliseconds of the day. Who closes at midnight or later closes on the next day. */
export function timesOf({ starttime, endtime }: Hours) {
  const [start, end] = [getMillisOfDay(starttime), getMillisOfDay(endtime)];
  return { start, end: end > start ? end : end + wholeDay };
}

/** The last time on the day itself; none where the hours run up to midnight or past it. */
export const closingOf = (hours: Hours) => (timesOf(hours).end < wholeDay ? hours.endtime : undefined);

export const isBookable = ({ visible, virtual, onsite }: Clinic): boolean => visible && (virtual || onsite);

/** A clinic's hours with their times of day; entries without a real weekday or readable times are left out. */
export const openHours = ({ schedule }: Pick<Clinic, 'schedule'>) =>
  schedule
    .map((entry) => ({ entry, weekday: entry.dayofweek, ...timesOf(entry) }))
    .filter(({ weekday, start, end }) => [0, 1, 2, 3, 4, 5, 6].includes(weekday) && !Number.isNaN(start + end));
