import type { ReactNode } from 'react';

import { useHasElapsed } from '@/core/hooks/timers';

/** Longer than the app takes to close one account. */
const patience = 700;

/** Draws its content only once it has been wanted for a while: a wait that is over at once needs no spinner. */
export function Delayed({ children }: { children: ReactNode }) {
  const isDue = useHasElapsed(patience);
  return isDue && children;
}
