import { toInstant } from '@/core/dates/instants';
import { fromPhilMoment, toPhilMoment } from '@/core/dates/philippineTime';
import { twoDigits } from '@/core/text';

export type Countdown = {
  /** "04:00:00" */
  remaining: string;
  /** How much of the day up to the start has gone by. */
  percent: number;
};

/** There is one only towards a start later today. */
export function countdownTo(starttime: string | undefined, now: number): Countdown | undefined {
  const today = toPhilMoment(now).startOf('day');
  if (!starttime || !toPhilMoment(starttime).startOf('day').isSame(today)) return undefined;
  const start = toInstant(starttime);
  const millis = start.diff(now);
  if (millis <= 0) return undefined;

  const span = start.diff(fromPhilMoment(today));
  const seconds = millis / 1000;
  return {
    remaining: [seconds / 3600, (seconds / 60) % 60, seconds % 60].map(twoDigits).join(':'),
    percent: Math.floor((100 * (span - millis)) / span),
  };
}
