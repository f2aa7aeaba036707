import { useEffect, useMemo } from 'react';

const period = 50_000;

/** Repeats one task every 50 seconds from its start until it is stopped or the provider closes. */
export function useRepeating() {
  const repeating = useMemo(() => {
    let timer: ReturnType<typeof setInterval> | undefined;
    const stop = () => {
      clearInterval(timer);
      timer = undefined;
    };
    const start = (task: () => void) => {
      stop();
      timer = setInterval(task, period);
    };
    return { start, stop };
  }, []);

  useEffect(() => repeating.stop, [repeating]);
  return repeating;
}
