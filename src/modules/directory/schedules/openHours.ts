import type { Clinic } from '@/modules/queueTokens/types';
import { dayInMillis, getMillisRange, type Hours } from '@/modules/selectors/schedules/hours';

/** The last time on the day itself; none where the hours run up to midnight or past it. */
export const getClosingTime = (hours: Hours) =>
  (getMillisRange(hours)?.end ?? dayInMillis) < dayInMillis ? hours.endtime : undefined;

export const isBookable = ({ visible, virtual, onsite }: Clinic): boolean => visible && (virtual || onsite);

/** Without set hours it is never too late for a day. */
const neverOver = { start: Number.POSITIVE_INFINITY, end: Number.POSITIVE_INFINITY };

/** A clinic's hours with their times of day; entries without a real weekday are left out. */
export const openHours = ({ schedule }: Pick<Clinic, 'schedule'>) =>
  schedule
    .map((entry) => ({ entry, weekday: entry.dayofweek, ...(getMillisRange(entry) ?? neverOver) }))
    .filter(({ weekday }) => [0, 1, 2, 3, 4, 5, 6].includes(weekday));
