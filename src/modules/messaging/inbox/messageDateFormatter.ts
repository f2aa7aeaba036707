import { getPhilippineTime } from '@/core/clock';
import { toPhilMoment } from '@/core/dates/philippineTime';

/** The time of today, the day of this week, the date of this year, or else the whole date. */
export function messageDateFormatter(date?: string): string {
  const now = getPhilippineTime();
  const read = toPhilMoment(date ?? '');
  const then = read.isValid() ? read : now;
  if (then.isSame(now, 'day')) return then.format('hh:mm a');
  if (then.isBefore(now) && then.isSame(now, 'week')) return then.format('ddd');
  return then.format(then.isBefore(now) && then.isSame(now, 'year') ? 'MMM D' : 'M/D/YY');
}
