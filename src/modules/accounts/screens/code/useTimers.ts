import { useCallback, useEffect, useRef } from 'react';

/** Does things later, unless the component is gone by then. The result of each call cancels it. */
export function useTimers() {
  const running = useRef(new Set<ReturnType<typeof setTimeout>>());

  useEffect(() => {
    const timers = running.current;
    return () => {
      for (const timer of timers) clearTimeout(timer);
    };
  }, []);

  return useCallback((milliseconds: number, task: () => void) => {
    const timer = setTimeout(() => {
      running.current.delete(timer);
      task();
    }, milliseconds);
    running.current.add(timer);
    return () => clearTimeout(timer);
  }, []);
}
