import { type ReactNode, useEffect, useState } from 'react';

/** Longer than the app takes to close one account. */
const patience = 700;

/** Draws its content only once it has been wanted for a while: a wait that is over at once needs no spinner. */
export function Late({ children }: { children: ReactNode }) {
  const [isDue, setIsDue] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsDue(true), patience);
    return () => clearTimeout(timer);
  }, []);
  return isDue && children;
}
