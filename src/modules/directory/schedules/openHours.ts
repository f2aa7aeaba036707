import type { Clinic } from '@/modules/queueTokens/types';
import { dayInMillis, getMillisRange, type Hours } from '@/modules/selectors/schedules/hours';

/** Returns the closing time. `undefined` if there are no set hours, or if the clinic is open until midnight or longer. */
export function getClosingTime(hours: Hours): string | undefined {
  const closingMillis = getMillisRange(hours)?.end ?? dayInMillis;
  const closesBeforeMidnight = closingMillis < dayInMillis;
  return closesBeforeMidnight ? hours.endtime : undefined;
}

export const isBookable = ({ visible, virtual, onsite }: Clinic): boolean => visible && (virtual || onsite);

/** On a day without set hours, such as "By Appointment", it is never too late to book. */
const unsetHours = { start: Number.POSITIVE_INFINITY, end: Number.POSITIVE_INFINITY };

const weekdays = [0, 1, 2, 3, 4, 5, 6];

/**
 * Returns the clinic's schedule with the start and end as milliseconds since midnight. Both are infinite on days without
 * set hours. Ignores entries with an invalid weekday.
 */
export const getOpeningHours = ({ schedule }: Pick<Clinic, 'schedule'>) =>
  schedule
    .map((entry) => ({ entry, weekday: entry.dayofweek, ...(getMillisRange(entry) ?? unsetHours) }))
    .filter(({ weekday }) => weekdays.includes(weekday));

export type OpeningHours = ReturnType<typeof getOpeningHours>[number];
