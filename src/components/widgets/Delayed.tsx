import type { ReactNode } from 'react';

import { useHasElapsed } from '@/core/hooks/timers';

/** In milliseconds. Longer than logging out usually takes, so that no spinner appears meanwhile. */
const DELAY = 700;

/** Renders its children after a delay. Put a spinner inside, so that the spinner doesn't appear for short waits. */
export function Delayed({ children }: { children: ReactNode }) {
  const isDelayOver = useHasElapsed(DELAY);
  return isDelayOver && children;
}
