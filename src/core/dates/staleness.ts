import type { Dayjs } from 'dayjs';

import { type Time, toInstant } from './instants';

type OptionalTime = Time | null | undefined;

/** Whether a time is missing, invalid, or at least this many hours ago. @unused */
export const utc_isOverXHours = (time: OptionalTime, hours: number): boolean => isOlderThan(time, hours, 'hour');
export const utc_isOverXMinutes = (time: OptionalTime, minutes: number): boolean =>
  isOlderThan(time, minutes, 'minute');
export const utc_isOverXSeconds = (time: OptionalTime, seconds: number): boolean =>
  isOlderThan(time, seconds, 'second');

/** Creates a function that checks whether the first or the second of two times is old enough. @unused */
export const isAllowedByTime =
  (minutesForFirst: number, minutesForSecond: number) => (firstTime: OptionalTime, secondTime: OptionalTime) =>
    isOlderThan(firstTime, minutesForFirst, 'minute') || isOlderThan(secondTime, minutesForSecond, 'minute');

const maxClockCorrectionSeconds = 5;

function isOlderThan(time: OptionalTime, limit: number, unit: 'hour' | 'minute' | 'second'): boolean {
  if (!time) return true;
  const pastTime = parseTime(time);
  if (!pastTime.isValid()) return true;
  const now = toInstant(Date.now());
  // A time in the future was saved before the phone's clock was set back. Without this check, the saved data would
  // count as fresh until that time. Small corrections of the clock are common and don't matter.
  const isInFuture = pastTime.diff(now, 'second') > maxClockCorrectionSeconds;
  const isRecent = now.diff(pastTime, unit) < limit;
  return isInFuture || !isRecent;
}

/** Accepts numbers in seconds and in milliseconds. */
function parseTime(time: Time): Dayjs {
  const isInSeconds = typeof time === 'number' && time < 1e12;
  return toInstant(isInSeconds ? time * 1000 : time);
}
