import { useEffect, useEffectEvent, useState } from 'react';

/** Runs the task once, so long after the first drawing or after `enabled` has turned true. */
export function useTimeout(milliseconds: number, task: () => unknown, enabled = true): void {
  const run = useEffectEvent(task);
  useEffect(() => {
    if (!enabled) return;
    const timer = setTimeout(() => run(), milliseconds);
    return () => clearTimeout(timer);
  }, [milliseconds, enabled]);
}

/** Runs the task at the end of each period, for as long as `enabled` holds. */
export function useInterval(period: number, task: () => unknown, enabled = true): void {
  const run = useEffectEvent(task);
  useEffect(() => {
    if (!enabled) return;
    const timer = setInterval(() => run(), period);
    return () => clearInterval(timer);
  }, [period, enabled]);
}

/** Whether the time that was first given has passed, counted as by `useTimeout`. Once true it stays so. */
export function useHasElapsed(milliseconds: number, enabled = true): boolean {
  const [left, setLeft] = useState(milliseconds);
  useTimeout(left, () => setLeft(0), enabled && left > 0);
  return left <= 0;
}

/** The value, once it has stayed the same for so long. */
export function useDebouncedValue<Value extends string | number>(value: Value, milliseconds: number): Value {
  const [settled, setSettled] = useState(value);
  useEffect(() => {
    if (value === settled) return;
    const timer = setTimeout(() => setSettled(value), milliseconds);
    return () => clearTimeout(timer);
  }, [value, settled, milliseconds]);
  return settled;
}
