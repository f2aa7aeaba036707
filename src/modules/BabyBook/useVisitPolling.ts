import { useEffect } from 'react';

import { useInFront } from '@/core/hooks/useInFront';
import { useThrottledRefresh } from '@/modules/healthRecords/useThrottledRefresh';

const period = 45_000;

/** A throttled refresh that also repeats while its screen is in front. */
export function useVisitPolling(load: Parameters<typeof useThrottledRefresh>[0]) {
  const { refresh, refreshing, allowRefresh } = useThrottledRefresh(load);
  const isWaiting = useInFront() && !refreshing && allowRefresh;

  useEffect(() => {
    if (!isWaiting) return;
    const timer = setInterval(() => void refresh(), period);
    return () => clearInterval(timer);
  }, [isWaiting, refresh]);

  return { refresh, refreshing, allowRefresh };
}
