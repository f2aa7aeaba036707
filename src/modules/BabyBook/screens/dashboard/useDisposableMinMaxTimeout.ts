import { useCallback, useEffect, useRef } from 'react';

import { useTimeout } from '@/core/hooks/timers';
import { useTimer } from '@/core/hooks/useTimer';

/**
 * Runs the callback once: `minimum` ms after the last call of `resettableTimeout`, but at the latest `maximum` ms after
 * the component has mounted.
 */
export function useDisposableMinMaxTimeout(callback: () => void, minimum = 500, maximum = 1000) {
  const timer = useTimer();
  const latestCallbackRef = useRef(callback);
  const hasRunRef = useRef(false);

  useEffect(() => {
    latestCallbackRef.current = callback;
  });

  const runOnce = useCallback(() => {
    if (hasRunRef.current) return;
    hasRunRef.current = true;
    latestCallbackRef.current();
  }, []);

  useTimeout(maximum, runOnce);

  const resettableTimeout = useCallback(() => timer.start(minimum, runOnce), [timer, minimum, runOnce]);
  return { resettableTimeout };
}
