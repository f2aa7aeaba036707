import { useEffect, useEffectEvent } from 'react';

import { useAppActive } from '../hooks/useForeground';
import { useInFront } from '../hooks/useInFront';
import { isOutage } from '../requests/RequestFailure';
import { keepTrying } from './keepTrying';

/**
 * Runs the task again and again, by the rule of `keepTrying`, for as long as `hasFailed` holds and the patient is there.
 * For data that a provider or the store keeps: `hasFailed` has to hold on during a new try. With a refusal as `failure`
 * nothing is tried.
 */
export function useTryAgain(hasFailed: boolean, task: () => unknown, failure?: unknown): void {
  const isLacking = hasFailed && isOutage(failure);
  const isInFront = useInFront(isLacking);
  const isDue = useAppActive(isLacking) && isInFront;
  const run = useEffectEvent(task);
  useEffect(() => (isDue ? keepTrying(() => run()) : undefined), [isDue]);
}
