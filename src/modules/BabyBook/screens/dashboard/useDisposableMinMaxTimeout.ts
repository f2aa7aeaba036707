import { useCallback, useEffect, useRef } from 'react';

import { useTimeout } from '@/core/hooks/timers';
import { useTimer } from '@/core/hooks/useTimer';

/**
 * Runs the callback once: `delayMs` after the last call of `resettableTimeout`, but at the latest `maxWaitMs` after the
 * component has mounted.
 */
export function useDisposableMinMaxTimeout(callback: () => void, delayMs = 500, maxWaitMs = 1000) {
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

  useTimeout(maxWaitMs, runOnce);

  const resettableTimeout = useCallback(() => timer.start(delayMs, runOnce), [timer, delayMs, runOnce]);
  return { resettableTimeout };
}
