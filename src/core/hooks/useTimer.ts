import { useEffect, useMemo } from 'react';

/**
 * Returns a timer that stops when the component unmounts. `timer.start(300, task)` runs the task after 300
 * milliseconds. Another call of `start` cancels a task that hasn't run yet.
 */
export function useTimer() {
  const timer = useMemo(() => {
    let timeoutId: ReturnType<typeof setTimeout> | undefined;
    const stop = () => clearTimeout(timeoutId);
    const start = (milliseconds: number, task: () => void) => {
      stop();
      timeoutId = setTimeout(task, milliseconds);
    };
    return { start, stop };
  }, []);
  useEffect(() => {
    const handleUnmount = timer.stop;
    return handleUnmount;
  }, [timer]);
  return timer;
}
