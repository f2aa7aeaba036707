import { useRef } from 'react';

import { utc_isOverXSeconds } from '@/core/dates/staleness';
import { waitForInteractions } from '@/core/hooks/runAfterInteractions';
import { useRead } from '@/core/reading/useRead';

const minSecondsBetweenFetches = 5;

/** Like `useRead`, but a request that the parent hasn't started waits until the app is idle. */
export function useBabyRead<Value>(
  read: () => Promise<Value>,
  dependencies: unknown[],
  { enabled = true, refetchOnFocus = false } = {},
) {
  const lastFetchTimeRef = useRef(0);
  const query = useRead(
    async (isRefresh) => {
      if (!isRefresh) await waitForInteractions();
      lastFetchTimeRef.current = Date.now();
      return read();
    },
    // biome-ignore lint/correctness/useExhaustiveDependencies: checked where this is called
    dependencies,
    { enabled, refetchOnFocus },
  );
  const isFresh = query.isLoaded && query.failure === undefined;
  return {
    ...query,
    /** Whether the latest request has succeeded. After a failure, the data may be outdated. */
    isFresh,
    isWaiting: query.isBusy && !isFresh,
    /** Like `refresh`, but does nothing if the last request started less than five seconds ago. */
    pull() {
      if (enabled && utc_isOverXSeconds(lastFetchTimeRef.current, minSecondsBetweenFetches)) void query.refresh();
    },
  };
}
