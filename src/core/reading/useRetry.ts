import { useEffect, useEffectEvent } from 'react';

import { useIsAppActive } from '../hooks/appState';
import { useIsFocused } from '../hooks/useIsFocused';
import { isOutage } from '../requests/RequestFailure';
import { retryWithBackoff } from './retryWithBackoff';

/**
 * Repeats a task while `hasFailed` is true and the patient is on the screen, with the delays of `retryWithBackoff`. If
 * `failure` is given and isn't an outage, the task isn't repeated.
 *
 * Keep `hasFailed` true until an attempt succeeds. Don't use this hook for the request of a `useQuery`, which
 * already repeats failed requests.
 */
export function useRetry(hasFailed: boolean, task: () => unknown, failure?: unknown): void {
  const isPossibleOutage = failure === undefined || isOutage(failure);
  const needsRetry = hasFailed && isPossibleOutage;
  // Only subscribe to the focus and the app state while a retry is needed. At other times, their changes would cause
  // unnecessary renders.
  const isFocused = useIsFocused(needsRetry);
  const isAppActive = useIsAppActive(needsRetry);
  const isRetrying = needsRetry && isFocused && isAppActive;
  const runTask = useEffectEvent(task);
  useEffect(() => {
    if (!isRetrying) return undefined;
    // The delays get longer with each attempt, and start from the beginning when this effect runs again.
    return retryWithBackoff(() => runTask());
  }, [isRetrying]);
}
