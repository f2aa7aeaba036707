import { useEffect, useEffectEvent, useState } from 'react';

/** The remaining time until `targetDate`, a timestamp in milliseconds. */
export type Countdown = { targetDate?: number; millis: number; seconds: number };

const finishedCountdown: Countdown = { millis: 0, seconds: 0 };

/**
 * Uses the phone's clock, so that the countdown continues while the phone sleeps. The patient can end the countdown by
 * changing the clock. So if the patient must wait, the back end has to enforce this too.
 */
export function useCountdown(durationInSeconds: number, onCountdownValueChange?: (countdown: Countdown) => void) {
  const [countdown, setCountdown] = useState(() => startCountdown(durationInSeconds));
  const { targetDate } = countdown;

  useEffect(() => {
    // `getCountdown` returns no `targetDate` after the countdown has finished.
    if (!targetDate) return;
    const updateCountdown = (previousCountdown: Countdown) => {
      const newCountdown = getCountdown(targetDate);
      // If the clock was set back, the countdown would take too long, so end it.
      const wasClockSetBack = newCountdown.millis > previousCountdown.millis;
      return wasClockSetBack ? finishedCountdown : newCountdown;
    };
    const timer = setInterval(() => setCountdown(updateCountdown), 1000);
    return () => clearInterval(timer);
  }, [targetDate]);

  const notifyChange = useEffectEvent((newCountdown: Countdown) => onCountdownValueChange?.(newCountdown));
  useEffect(() => notifyChange(countdown), [countdown]);

  return {
    seconds: countdown.seconds,
    createTimer: (seconds = durationInSeconds) => setCountdown(startCountdown(seconds)),
    removeTimer: () => setCountdown(finishedCountdown),
  };
}

const startCountdown = (seconds: number) => getCountdown(Date.now() + seconds * 1000);

function getCountdown(targetDate: number): Countdown {
  const remainingMs = targetDate - Date.now();
  const isRunning = remainingMs > 0;
  return isRunning ? { targetDate, millis: remainingMs, seconds: Math.ceil(remainingMs / 1000) } : finishedCountdown;
}
