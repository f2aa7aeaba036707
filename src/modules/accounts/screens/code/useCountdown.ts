import { useEffect, useState } from 'react';

/** Counts down from the moment when the component appears, by the clock: a phone that slept has not lost time. */
export function useCountdown(duration: number): number {
  const [seconds, setSeconds] = useState(duration);

  useEffect(() => {
    const end = Date.now() + duration * 1000;
    const timer = setInterval(() => {
      const left = Math.max(0, Math.ceil((end - Date.now()) / 1000));
      setSeconds(left);
      if (!left) clearInterval(timer);
    }, 1000);
    return () => clearInterval(timer);
  }, [duration]);

  return seconds;
}
