import { millisToHMS } from '@/core/dates/durations';
import { toInstant } from '@/core/dates/instants';
import { fromPhilMoment, toPhilMoment } from '@/core/dates/philippineTime';
import { twoDigits } from '@/core/text';

export type Countdown = {
  /** The remaining time, such as "04:00:00". */
  remaining: string;
  /** How much of the time between midnight and the start has passed. */
  percent: number;
};

/**
 * Returns the countdown to the start of an appointment, or `undefined` if the appointment doesn't start later today.
 */
export function getCountdown(starttime: string | undefined, now: number): Countdown | undefined {
  // `toPhilMoment` shifts both times to Philippine time, so they can be compared with each other.
  const shiftedMidnight = toPhilMoment(now).startOf('day');
  const startsToday = !!starttime && toPhilMoment(starttime).startOf('day').isSame(shiftedMidnight);
  if (!startsToday) return undefined;
  const appointmentStart = toInstant(starttime);
  const remainingMs = appointmentStart.diff(now);
  if (remainingMs <= 0) return undefined;

  const { hours, minutes, seconds } = millisToHMS(remainingMs);
  // `appointmentStart` isn't shifted, so undo the shift of midnight.
  const midnight = fromPhilMoment(shiftedMidnight);
  const fromMidnightToStartMs = appointmentStart.diff(midnight);
  const sinceMidnightMs = fromMidnightToStartMs - remainingMs;
  return {
    remaining: [hours, minutes, seconds].map(twoDigits).join(':'),
    percent: Math.floor((100 * sinceMidnightMs) / fromMidnightToStartMs),
  };
}
