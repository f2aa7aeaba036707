import { useCallback, useEffect, useRef } from 'react';

/**
 * Tells late replies whether their screen is still open (it may lie under others):
 * `if (!stillOpen()) return;`
 */
export function useIsMounted(): () => boolean {
  const open = useRef(true);
  useEffect(() => {
    open.current = true;
    return () => {
      open.current = false;
    };
  }, []);
  return useCallback(() => open.current, []);
}
