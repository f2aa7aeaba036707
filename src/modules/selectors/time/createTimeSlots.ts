import { getPhilippineToday } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { fromPhilMoment } from '@/core/dates/philippineTime';

export type Hours = {
  /** Instants of any day, whose clock time in UTC is the Philippine one. The whole day without them. */
  minTime?: string;
  maxTime?: string;
  /** Minutes from one time to the next; 30 by default. */
  interval?: number;
};

/** A time of today: its true instant, and its Philippine clock time as "09:30 AM". */
export type TimeSlot = { value: string; text: string };

export const clockFormat = 'hh:mm A';

const minutesADay = 24 * 60;

function minutesOf(time: string | undefined): number | undefined {
  const instant = toInstant(time ?? '');
  return instant.isValid() ? instant.hour() * 60 + instant.minute() : undefined;
}

/** The times from the first on, up to the last: that one too only `withLast`. */
export function createTimeSlots({ minTime, maxTime, interval }: Hours, { withLast = false } = {}): TimeSlot[] {
  const step = Number(interval) >= 1 ? Math.min(Number(interval), minutesADay) : 30;
  const first = minutesOf(minTime) ?? 0;
  const end = (minutesOf(maxTime) ?? minutesADay - 1) + Number(withLast);
  const midnight = getPhilippineToday();
  return Array.from({ length: Math.max(0, Math.ceil((end - first) / step)) }, (_, steps) => {
    const time = midnight.add(first + steps * step, 'minute');
    return { value: fromPhilMoment(time).toISOString(), text: time.format(clockFormat) };
  });
}
