import { useEffect, useEffectEvent } from 'react';

import { useIsAppActive } from '../hooks/appState';
import { useIsFocused } from '../hooks/useIsFocused';
import { isOutage } from '../requests/RequestFailure';
import { retryWithBackoff } from './retryWithBackoff';

/**
 * Repeats a task while `hasFailed` is true and the patient is on the screen, with the delays of `retryWithBackoff`. If
 * `failure` is given and isn't an outage, the task isn't repeated.
 *
 * `useQuery` already repeats its own failed requests. `hasFailed` has to stay true during each attempt: when it turns
 * false, the delays start from the beginning.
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
    return retryWithBackoff(() => runTask());
  }, [isRetrying]);
}
