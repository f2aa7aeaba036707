import { type ReactNode, useEffect, useState } from 'react';

/**
 * The end of a long page, out of sight when it opens: drawn a frame after the rest, which so doesn't wait for it.
 * A deferred value would be begun anew at every reply that comes in meanwhile.
 */
export function BelowTheFold({ children }: { children: ReactNode }) {
  const [isDue, setIsDue] = useState(false);
  useEffect(() => {
    const frame = requestAnimationFrame(() => setIsDue(true));
    return () => cancelAnimationFrame(frame);
  }, []);
  return isDue && children;
}
