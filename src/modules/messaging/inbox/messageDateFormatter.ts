import { getPhilippineTime } from '@/core/clock';
import { toPhilMoment } from '@/core/dates/philippineTime';

const timeFormat = 'hh:mm a';

/** Formats a date for the inbox. A missing or invalid date is shown as the current time. */
export function messageDateFormatter(date?: string): string {
  const now = getPhilippineTime();
  const messageDate = toPhilMoment(date ?? '');
  if (!messageDate.isValid()) return now.format(timeFormat);
  if (messageDate.isSame(now, 'day')) return messageDate.format(timeFormat);
  const isEarlierDay = messageDate.isBefore(now);
  if (isEarlierDay && messageDate.isSame(now, 'week')) return messageDate.format('ddd');
  if (isEarlierDay && messageDate.isSame(now, 'year')) return messageDate.format('MMM D');
  return messageDate.format('M/D/YY');
}
