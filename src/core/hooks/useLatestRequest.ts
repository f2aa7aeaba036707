import { useCallback, useRef } from 'react';

import { useIsMounted } from './useIsMounted';

/** Returns whether the request is still the latest one and the component is still mounted. */
type IsLatestRequest = () => boolean;

/**
 * Helps to ignore outdated responses. Call `startRequest` before each request, and `isLatestRequest` after it:
 *
 * `const startRequest = useLatestRequest();`
 * `const isLatestRequest = startRequest(); const response = await search(text); if (!isLatestRequest()) return;`
 */
export function useLatestRequest(): () => IsLatestRequest {
  const isMounted = useIsMounted();
  const latestRequestIdRef = useRef(0);
  const startRequest = useCallback(() => {
    latestRequestIdRef.current += 1;
    const requestId = latestRequestIdRef.current;
    const isLatestRequest = () => isMounted() && latestRequestIdRef.current === requestId;
    return isLatestRequest;
  }, [isMounted]);
  return startRequest;
}
