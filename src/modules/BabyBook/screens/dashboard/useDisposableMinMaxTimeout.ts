import { useCallback, useEffect, useRef } from 'react';

import { useTimeout } from '@/core/hooks/timers';
import { useTimer } from '@/core/hooks/useTimer';

/**
 * Runs the callback once: `minimumMs` after the last call of `resettableTimeout`, but at the latest `maximumMs` after
 * the component has mounted.
 */
export function useDisposableMinMaxTimeout(callback: () => void, minimumMs = 500, maximumMs = 1000) {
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

  useTimeout(maximumMs, runOnce);

  const resettableTimeout = useCallback(() => timer.start(minimumMs, runOnce), [timer, minimumMs, runOnce]);
  return { resettableTimeout };
}
