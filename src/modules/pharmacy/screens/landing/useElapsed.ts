import { useEffect, useState } from 'react';

/** Whether so many milliseconds have passed since the component was first drawn. */
export function useElapsed(milliseconds: number): boolean {
  const [left, setLeft] = useState(milliseconds);
  useEffect(() => {
    if (left <= 0) return;
    const timer = setTimeout(() => setLeft(0), left);
    return () => clearTimeout(timer);
  }, [left]);
  return left <= 0;
}
