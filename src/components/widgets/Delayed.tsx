import type { ReactNode } from 'react';

import { useHasElapsed } from '@/core/hooks/timers';

/** Longer than a sign-out usually takes, so that the spinner for signing out rarely appears. */
const DELAY_MS = 700;

/** Renders its children after a delay, for example a spinner that shouldn't appear for short waits. */
export function Delayed({ children }: { children: ReactNode }) {
  const isDelayOver = useHasElapsed(DELAY_MS);
  return isDelayOver && children;
}
