import { useEffect, useEffectEvent } from 'react';

import { useForeground } from './useForeground';
import { useInFront } from './useInFront';

/** Runs the action whenever the screen comes to the front, and when the app comes back while it is there. */
export function useActionWhenFocused(action: () => unknown): void {
  const isInFront = useInFront();
  const run = useEffectEvent(action);
  useEffect(() => {
    if (isInFront) run();
  }, [isInFront]);
  useForeground(() => isInFront && action());
}
