import { useEffect, useEffectEvent, useState } from 'react';

/** Runs the task once, when the given time has passed since the component mounted or `enabled` became true. */
export function useTimeout(milliseconds: number, task: () => unknown, enabled = true): void {
  const runTask = useEffectEvent(task);
  useEffect(() => {
    if (!enabled) return;
    const timer = setTimeout(() => runTask(), milliseconds);
    return () => clearTimeout(timer);
  }, [milliseconds, enabled]);
}

/** Runs the task regularly while `enabled` is true. The first run is after one interval. */
export function useInterval(milliseconds: number, task: () => unknown, enabled = true): void {
  const runTask = useEffectEvent(task);
  useEffect(() => {
    if (!enabled) return;
    const timer = setInterval(() => runTask(), milliseconds);
    return () => clearInterval(timer);
  }, [milliseconds, enabled]);
}

/**
 * Whether the given time has passed since the component mounted or `enabled` became true. Once true, the result stays
 * true. Later changes of `milliseconds` have no effect.
 */
export function useHasElapsed(milliseconds: number, enabled = true): boolean {
  // Changes from `milliseconds` to 0 when the time has passed.
  const [remainingMs, setRemainingMs] = useState(milliseconds);
  useTimeout(remainingMs, () => setRemainingMs(0), enabled && remainingMs > 0);
  return remainingMs <= 0;
}

/** Returns a new value only after it has stayed the same for the given time. Until then, returns the previous value. */
export function useDebouncedValue<Value extends string | number>(value: Value, milliseconds: number): Value {
  const [debouncedValue, setDebouncedValue] = useState(value);
  useEffect(() => {
    if (value === debouncedValue) return;
    const timer = setTimeout(() => setDebouncedValue(value), milliseconds);
    return () => clearTimeout(timer);
  }, [value, debouncedValue, milliseconds]);
  return debouncedValue;
}
