import { useEffect, useEffectEvent, useState } from 'react';

/** Runs the task once, so long after the first drawing or after `isOn` has turned true. */
export function useAfter(milliseconds: number, task: () => unknown, isOn = true): void {
  const run = useEffectEvent(task);
  useEffect(() => {
    if (!isOn) return;
    const timer = setTimeout(() => run(), milliseconds);
    return () => clearTimeout(timer);
  }, [milliseconds, isOn]);
}

/** Runs the task at the end of each period, for as long as `isOn` holds. */
export function useEvery(period: number, task: () => unknown, isOn = true): void {
  const run = useEffectEvent(task);
  useEffect(() => {
    if (!isOn) return;
    const timer = setInterval(() => run(), period);
    return () => clearInterval(timer);
  }, [period, isOn]);
}

/** Whether the time that was first given has passed, counted as by `useAfter`. Once true it stays so. */
export function useElapsed(milliseconds: number, isOn = true): boolean {
  const [left, setLeft] = useState(milliseconds);
  useAfter(left, () => setLeft(0), isOn && left > 0);
  return left <= 0;
}

/** The value, once it has stayed the same for so long. */
export function useSettled<Value extends string | number>(value: Value, milliseconds: number): Value {
  const [settled, setSettled] = useState(value);
  useEffect(() => {
    if (value === settled) return;
    const timer = setTimeout(() => setSettled(value), milliseconds);
    return () => clearTimeout(timer);
  }, [value, settled, milliseconds]);
  return settled;
}
