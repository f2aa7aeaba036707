import { type ReactNode, useEffect, useState } from 'react';

/**
 * Wraps the lower part of a long page, which isn't visible when the page opens. Renders this part one frame later, so
 * that the visible part appears sooner. Don't use `useDeferredValue`, which would restart this rendering whenever a
 * response arrives.
 */
export function BelowTheFold({ children }: { children: ReactNode }) {
  const [shouldRender, setShouldRender] = useState(false);
  useEffect(() => {
    const frameRequest = requestAnimationFrame(() => setShouldRender(true));
    return () => cancelAnimationFrame(frameRequest);
  }, []);
  return shouldRender && children;
}
