import { useCallback, useEffect, useRef } from 'react';

import { useTimeout } from '@/core/hooks/timers';
import { useTimer } from '@/core/hooks/useTimer';

/** Runs `callback` once: when the resets have paused for `minimum` ms, or `maximum` ms after the start. */
export function useDisposableMinMaxTimeout(callback: () => void, minimum = 500, maximum = 1000) {
  const quiet = useTimer();
  const newest = useRef(callback);
  const hasFired = useRef(false);

  useEffect(() => {
    newest.current = callback;
  });

  const fire = useCallback(() => {
    if (hasFired.current) return;
    hasFired.current = true;
    newest.current();
  }, []);

  useTimeout(maximum, fire);

  return { resettableTimeout: useCallback(() => quiet.start(minimum, fire), [quiet, minimum, fire]) };
}
