import { useCallback, useRef } from 'react';

import { useIsMounted } from './useIsMounted';

/** Returns whether the request is still the latest one and the component is still mounted. */
type IsLatestRequest = () => boolean;

/**
 * Helps to ignore outdated responses:
 *
 * `const startRequest = useLatestRequest();`
 * `const isLatestRequest = startRequest();`
 * `const response = await search(text);`
 * `if (!isLatestRequest()) return;`
 */
export function useLatestRequest(): () => IsLatestRequest {
  const isMounted = useIsMounted();
  const latestRequestIdRef = useRef(0);
  return useCallback(
    function startRequest() {
      latestRequestIdRef.current += 1;
      const requestId = latestRequestIdRef.current;
      return function isLatestRequest() {
        return isMounted() && latestRequestIdRef.current === requestId;
      };
    },
    [isMounted],
  );
}
