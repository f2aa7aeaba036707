import { useEffect, useEffectEvent, useState } from 'react';

export type Countdown = { targetDate?: number; millis: number; seconds: number };

/** At rest: another code can be had. */
const initialSeconds: Countdown = { millis: 0, seconds: 0 };

/** Counts down at once, and anew at each `createTimer`, by the clock: a phone that slept has not lost time. */
export function useCountdown(duration: number, onCountdownValueChange?: (countdown: Countdown) => void) {
  const [countdown, setCountdown] = useState(() => startOf(duration));
  const { targetDate } = countdown;

  useEffect(() => {
    if (!targetDate) return;
    const tick = (last: Countdown) => {
      const next = until(targetDate);
      // The phone's clock was set back, and nobody waits for that long.
      return next.millis > last.millis ? initialSeconds : next;
    };
    const timer = setInterval(() => setCountdown(tick), 1000);
    return () => clearInterval(timer);
  }, [targetDate]);

  const tell = useEffectEvent((present: Countdown) => onCountdownValueChange?.(present));
  useEffect(() => tell(countdown), [countdown]);

  return {
    seconds: countdown.seconds,
    createTimer: (seconds = duration) => setCountdown(startOf(seconds)),
    removeTimer: () => setCountdown(initialSeconds),
  };
}

const startOf = (seconds: number) => until(Date.now() + seconds * 1000);

function until(targetDate: number): Countdown {
  const millis = targetDate - Date.now();
  return millis > 0 ? { targetDate, millis, seconds: Math.ceil(millis / 1000) } : initialSeconds;
}
