import { useCallback, useRef } from 'react';

import { useIsMounted } from './useIsMounted';

/**
 * Helps to ignore outdated responses. Call the returned function before each request. Each call returns a second
 * function. Call this second function after the request, to check whether the request is still the latest one and the
 * component is still mounted.
 *
 * `const startRequest = useLatestRequest();`
 * `const isLatestRequest = startRequest(); const response = await search(text); if (!isLatestRequest()) return;`
 */
export function useLatestRequest(): () => () => boolean {
  const isMounted = useIsMounted();
  const latestRequestIdRef = useRef(0);
  return useCallback(() => {
    latestRequestIdRef.current += 1;
    const requestId = latestRequestIdRef.current;
    return () => isMounted() && latestRequestIdRef.current === requestId;
  }, [isMounted]);
}
