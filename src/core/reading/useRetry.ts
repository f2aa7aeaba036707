import { useEffect, useEffectEvent } from 'react';

import { useIsAppActive } from '../hooks/appState';
import { useIsFocused } from '../hooks/useIsFocused';
import { isOutage } from '../requests/RequestFailure';
import { retryWithBackoff } from './retryWithBackoff';

/**
 * Runs the task again and again, by the rule of `retryWithBackoff`, for as long as `hasFailed` holds and the patient is there.
 * For data that a provider or the store keeps: `hasFailed` has to hold on during a new try. With a refusal as `failure`
 * nothing is tried.
 */
export function useRetry(hasFailed: boolean, task: () => unknown, failure?: unknown): void {
  const isLacking = hasFailed && isOutage(failure);
  const isFocused = useIsFocused(isLacking);
  const isDue = useIsAppActive(isLacking) && isFocused;
  const run = useEffectEvent(task);
  useEffect(() => (isDue ? retryWithBackoff(() => run()) : undefined), [isDue]);
}
