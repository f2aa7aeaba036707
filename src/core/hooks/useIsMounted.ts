import { useCallback, useEffect, useRef } from 'react';

/**
 * Returns a function that checks whether the component is still mounted. Call this function after an async task:
 * `const response = await fetchClinics(); if (!isMounted()) return;`
 */
export function useIsMounted(): () => boolean {
  const isMountedRef = useRef(true);
  useEffect(() => {
    // In strict mode, React runs the cleanup and then this effect again.
    isMountedRef.current = true;
    return () => {
      isMountedRef.current = false;
    };
  }, []);
  return useCallback(() => isMountedRef.current, []);
}
