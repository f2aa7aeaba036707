import type { Dayjs } from 'dayjs';

import { type Time, toInstant } from './instants';

type OptionalTime = Time | null | undefined;

/** Whether data that was saved at this time is stale: see `isStale`. @unused */
export const utc_isOverXHours = (time: OptionalTime, hours: number): boolean => isStale(time, hours, 'hour');
export const utc_isOverXMinutes = (time: OptionalTime, minutes: number): boolean => isStale(time, minutes, 'minute');
export const utc_isOverXSeconds = (time: OptionalTime, seconds: number): boolean => isStale(time, seconds, 'second');

/** Creates a function that returns true if at least one of two times is stale. Each time has its own limit. @unused */
export const isAllowedByTime =
  (minutesForFirst: number, minutesForSecond: number) => (firstTime: OptionalTime, secondTime: OptionalTime) =>
    isStale(firstTime, minutesForFirst, 'minute') || isStale(secondTime, minutesForSecond, 'minute');

/** Phones often set their clock back by a few seconds. This must not make fresh data stale. */
const ignoredClockChangeSeconds = 5;

/**
 * Whether data that was saved at this time has to be fetched again: the time is at least `limit` units ago, in the
 * future, missing or invalid.
 */
function isStale(time: OptionalTime, limit: number, unit: 'hour' | 'minute' | 'second'): boolean {
  if (!time) return true;
  const savedTime = parseTime(time);
  if (!savedTime.isValid()) return true;
  const now = toInstant(Date.now());
  // If the saved time is in the future, the phone's clock has been set back. Without this check, the data would count
  // as fresh until that time.
  const secondsInFuture = savedTime.diff(now, 'second');
  const isInFuture = secondsInFuture > ignoredClockChangeSeconds;
  const isRecent = now.diff(savedTime, unit) < limit;
  return isInFuture || !isRecent;
}

/** Accepts numbers in seconds and in milliseconds. */
function parseTime(time: Time): Dayjs {
  // Current times have 10 digits in seconds and 13 digits in milliseconds.
  const isInSeconds = typeof time === 'number' && time < 1e12;
  return toInstant(isInSeconds ? time * 1000 : time);
}
