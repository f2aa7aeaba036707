import { getPhilippineTime } from '@/core/clock';
import { toPhilMoment } from '@/core/dates/philippineTime';

/**
 * Formats a date for the inbox. Shows only the time if the date is today, the weekday if it is in this week, and the
 * month and day if it is in this year.
 */
export function messageDateFormatter(date?: string): string {
  const now = getPhilippineTime();
  const parsedDate = toPhilMoment(date ?? '');
  const messageDate = parsedDate.isValid() ? parsedDate : now;
  if (messageDate.isSame(now, 'day')) return messageDate.format('hh:mm a');
  const isInPast = messageDate.isBefore(now);
  if (isInPast && messageDate.isSame(now, 'week')) return messageDate.format('ddd');
  if (isInPast && messageDate.isSame(now, 'year')) return messageDate.format('MMM D');
  return messageDate.format('M/D/YY');
}
