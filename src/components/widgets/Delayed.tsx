import type { ReactNode } from 'react';

import { useHasElapsed } from '@/core/hooks/timers';

/** In milliseconds. Logging out usually takes less time, so no spinner appears. */
const DELAY = 700;

/** Renders its children after a delay, for example a spinner that shouldn't appear for short waits. */
export function Delayed({ children }: { children: ReactNode }) {
  const isDelayOver = useHasElapsed(DELAY);
  return isDelayOver && children;
}
