import type { ReactNode } from 'react';

import { useHasElapsed } from '@/core/hooks/timers';

/** In milliseconds. Longer than the app usually needs to log out, so that no spinner appears in that time. */
const DELAY = 700;

/** Renders its children after a delay. Wrap a spinner in it, so that it doesn't appear for short waits. */
export function Delayed({ children }: { children: ReactNode }) {
  const isDelayOver = useHasElapsed(DELAY);
  return isDelayOver && children;
}
