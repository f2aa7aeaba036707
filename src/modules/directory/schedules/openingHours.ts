import type { Clinic } from '@/modules/queueTokens/types';
import { dayInMillis, getMillisRange, type Hours } from '@/modules/selectors/schedules/hours';

/**
 * Returns the closing time from a clinic's opening hours on one day. Returns `undefined` if the clinic closes at
 * midnight or later, or if no hours are set.
 */
export function getClosingTime(hours: Hours): string | undefined {
  const closingMillis = getMillisRange(hours)?.end ?? dayInMillis;
  const closesBeforeMidnight = closingMillis < dayInMillis;
  return closesBeforeMidnight ? hours.endtime : undefined;
}

export const isBookable = ({ visible, virtual, onsite }: Clinic): boolean => visible && (virtual || onsite);

/** If a clinic has no set hours, for example "By Appointment", it is never too late to book. */
const unlimitedHours = { start: Number.POSITIVE_INFINITY, end: Number.POSITIVE_INFINITY };

const validWeekdays = [0, 1, 2, 3, 4, 5, 6];

/**
 * Returns the entries of the clinic's schedule. `start` and `end` are in milliseconds since midnight, or infinite if no
 * hours are set.
 */
export const getOpeningHours = ({ schedule }: Pick<Clinic, 'schedule'>) =>
  schedule
    .filter(({ dayofweek }) => validWeekdays.includes(dayofweek))
    .map((entry) => {
      const { start, end } = getMillisRange(entry) ?? unlimitedHours;
      return { entry, weekday: entry.dayofweek, start, end };
    });

export type OpeningHours = ReturnType<typeof getOpeningHours>[number];
