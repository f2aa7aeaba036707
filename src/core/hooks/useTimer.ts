import { useEffect, useMemo } from 'react';

/** One timer that ends with its component. A new start drops the run before: `timer.start(300, apply)`. */
export function useTimer() {
  const timer = useMemo(() => {
    let pending: ReturnType<typeof setTimeout> | undefined;
    const stop = () => clearTimeout(pending);
    const start = (milliseconds: number, task: () => void) => {
      stop();
      pending = setTimeout(task, milliseconds);
    };
    return { start, stop };
  }, []);
  useEffect(() => timer.stop, [timer]);
  return timer;
}
