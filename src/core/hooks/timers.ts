import { useEffect, useEffectEvent, useState } from 'react';

/** Runs the task when `enabled` has been true for the given time. */
export function useTimeout(milliseconds: number, task: () => unknown, enabled = true): void {
  const runTask = useEffectEvent(task);
  useEffect(() => {
    if (!enabled) return;
    const timer = setTimeout(() => runTask(), milliseconds);
    return () => clearTimeout(timer);
  }, [milliseconds, enabled]);
}

export function useInterval(milliseconds: number, task: () => unknown, enabled = true): void {
  const runTask = useEffectEvent(task);
  useEffect(() => {
    if (!enabled) return;
    const timer = setInterval(() => runTask(), milliseconds);
    return () => clearInterval(timer);
  }, [milliseconds, enabled]);
}

/**
 * Becomes true when `enabled` has been true for the given time, and then stays true. Later changes of `milliseconds`
 * have no effect.
 */
export function useHasElapsed(milliseconds: number, enabled = true): boolean {
  const [remainingMs, setRemainingMs] = useState(milliseconds);
  useTimeout(remainingMs, () => setRemainingMs(0), enabled && remainingMs > 0);
  return remainingMs <= 0;
}

export function useDebouncedValue<Value extends string | number>(value: Value, milliseconds: number): Value {
  const [debouncedValue, setDebouncedValue] = useState(value);
  useEffect(() => {
    if (value === debouncedValue) return;
    const timer = setTimeout(() => setDebouncedValue(value), milliseconds);
    return () => clearTimeout(timer);
  }, [value, debouncedValue, milliseconds]);
  return debouncedValue;
}
