import { type Time, toInstant } from '@/core/dates/instants';
import type { Clinic } from '@/modules/queueTokens/types';

/** The time of day that a value's UTC fields give, in milliseconds. */
export function getMillisOfDay(time: Time): number {
  const moment = toInstant(time);
  return moment.valueOf() - moment.startOf('day').valueOf();
}

export const isBookable = ({ visible, virtual, onsite }: Clinic): boolean => visible && (virtual || onsite);

/** A clinic's hours with their times of day; entries without a real weekday or readable times are left out. */
export const openHours = ({ schedule }: Pick<Clinic, 'schedule'>) =>
  schedule
    .map((entry) => ({
      entry,
      weekday: entry.dayofweek,
      start: getMillisOfDay(entry.starttime),
      end: getMillisOfDay(entry.endtime),
    }))
    .filter(({ weekday, start, end }) => [0, 1, 2, 3, 4, 5, 6].includes(weekday) && !Number.isNaN(start + end));
