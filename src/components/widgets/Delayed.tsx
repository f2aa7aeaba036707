import type { ReactNode } from 'react';

import { useHasElapsed } from '@/core/hooks/timers';

/** In milliseconds. Logging out usually takes less time. */
const DELAY = 700;

/** Renders its children after a delay. Wrap a spinner in it, so that it doesn't appear for short waits. */
export function Delayed({ children }: { children: ReactNode }) {
  const isDelayOver = useHasElapsed(DELAY);
  return isDelayOver && children;
}
