import { millisToHMS } from '@/core/dates/durations';
import { toPhilMoment } from '@/core/dates/philippineTime';
import { twoDigits } from '@/core/text';

export type Countdown = {
  /** The remaining time, such as "04:00:00". */
  remaining: string;
  /** How much of the time from midnight to the start of the appointment has passed. */
  elapsedPercent: number;
};

/** Returns `undefined` if the appointment doesn't start later today. */
export function getCountdown(starttime: string | undefined, now: number): Countdown | undefined {
  if (!starttime) return undefined;
  const philippineNow = toPhilMoment(now);
  const appointmentStart = toPhilMoment(starttime);
  const remainingMs = appointmentStart.diff(philippineNow);
  const startsLaterToday = appointmentStart.isSame(philippineNow, 'day') && remainingMs > 0;
  if (!startsLaterToday) return undefined;

  const { hours, minutes, seconds } = millisToHMS(remainingMs);
  const midnight = toPhilMoment(now).startOf('day');
  const sinceMidnightMs = philippineNow.diff(midnight);
  const fromMidnightToStartMs = appointmentStart.diff(midnight);
  return {
    remaining: [hours, minutes, seconds].map(twoDigits).join(':'),
    elapsedPercent: Math.floor((100 * sinceMidnightMs) / fromMidnightToStartMs),
  };
}
