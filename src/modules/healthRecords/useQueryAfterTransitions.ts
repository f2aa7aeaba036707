import { useRef } from 'react';

import { utc_isOverXSeconds } from '@/core/dates/staleness';
import { waitForInteractions } from '@/core/hooks/runAfterInteractions';
import { useQuery } from '@/core/reading/useQuery';

const minSecondsBetweenFetches = 5;

/** Like `useQuery`, but automatic fetches wait until animations and transitions have finished. */
export function useQueryAfterTransitions<Value>(
  read: () => Promise<Value>,
  dependencies: unknown[],
  { enabled = true, refetchOnFocus = false } = {},
) {
  const lastFetchTimeRef = useRef(0);
  const query = useQuery(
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
    /** Whether the latest network request has succeeded. If false, the data can be outdated. */
    isFresh,
    isWaiting: query.isBusy && !isFresh,
    refreshAfterPull() {
      if (enabled && utc_isOverXSeconds(lastFetchTimeRef.current, minSecondsBetweenFetches)) void query.refresh();
    },
  };
}
