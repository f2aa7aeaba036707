import type { Dayjs } from 'dayjs';

import { type Time, toInstant } from './instants';

type Mark = Time | null | undefined;

/** Whether a mark is missing or at least so many whole hours old. @unused */
export const utc_isOverXHours = (time: Mark, hours: number): boolean => isOver(time, hours, 'hour');
export const utc_isOverXMinutes = (time: Mark, minutes: number): boolean => isOver(time, minutes, 'minute');
export const utc_isOverXSeconds = (time: Mark, seconds: number): boolean => isOver(time, seconds, 'second');

/** A test of two marks: true when one of them is missing or old enough. @unused */
export const isAllowedByTime = (minutesA: number, minutesB: number) => (timeA: Mark, timeB: Mark) =>
  isOver(timeA, minutesA, 'minute') || isOver(timeB, minutesB, 'minute');

function isOver(time: Mark, limit: number, unit: 'hour' | 'minute' | 'second'): boolean {
  if (!time) return true;
  const mark = readMark(time);
  const now = toInstant(Date.now());
  // An unreadable mark is as good as none: its age is no number and so not below the limit. One from ahead was made before
  // the phone's clock was set back, and would keep things from being asked for until then. Small corrections are common.
  return !(now.diff(mark, unit) < limit) || mark.diff(now, 'second') > 5;
}

/** Numbers come in seconds as well as in milliseconds. */
function readMark(time: Time): Dayjs {
  const inSeconds = typeof time === 'number' && time < 1e12;
  return toInstant(inSeconds ? time * 1000 : time);
}
