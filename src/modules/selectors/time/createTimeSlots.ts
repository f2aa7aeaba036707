import { getPhilippineToday } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { convertPhilippineTimeToUTC } from '@/core/dates/philippineTime';

/**
 * `minTime` and `maxTime` are Philippine times of day. Ignore their date and the "Z": for example,
 * "1970-01-01T09:00:00Z" is 9 a.m. Without these times, the time slots begin or end at midnight.
 */
export type TimeSlotOptions = {
  minTime?: string;
  maxTime?: string;
  /** The number of minutes from one time slot to the next. 30 by default. */
  interval?: number;
};

/** A time of the current day. `value` is an ISO time in UTC. `text` is the Philippine time, such as "09:30 AM". */
export type TimeSlot = { value: string; text: string };

export const clockFormat = 'hh:mm A';

const minutesPerDay = 24 * 60;
const defaultInterval = 30;

/** Returns the time slots from `minTime` to `maxTime`. A slot at `maxTime` is only included if `withLast` is true. */
export function createTimeSlots(
  { minTime, maxTime, interval }: TimeSlotOptions,
  { withLast = false } = {},
): TimeSlot[] {
  const givenInterval = Number(interval);
  const validInterval = givenInterval >= 1 ? Math.min(givenInterval, minutesPerDay) : defaultInterval;
  const firstMinute = getMinuteOfDay(minTime) ?? 0;
  const lastMinute = getMinuteOfDay(maxTime) ?? minutesPerDay - 1;
  const endMinute = withLast ? lastMinute + 1 : lastMinute;
  const slotCount = Math.max(0, Math.ceil((endMinute - firstMinute) / validInterval));

  const midnight = getPhilippineToday();
  return Array.from({ length: slotCount }, (_, slotIndex) => {
    const time = midnight.add(firstMinute + slotIndex * validInterval, 'minute');
    return { value: convertPhilippineTimeToUTC(time).toISOString(), text: time.format(clockFormat) };
  });
}

function getMinuteOfDay(time: string | undefined): number | undefined {
  const date = toInstant(time ?? '');
  return date.isValid() ? date.hour() * 60 + date.minute() : undefined;
}
