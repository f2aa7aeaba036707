import { useEvery } from '@/core/hooks/timers';
import { useInFront } from '@/core/hooks/useInFront';
import { useThrottledRefresh } from '@/modules/healthRecords/useThrottledRefresh';

const period = 45_000;

/** A throttled refresh that also repeats while its screen is in front. */
export function useVisitPolling(load: Parameters<typeof useThrottledRefresh>[0]) {
  const { refresh, refreshing, allowRefresh } = useThrottledRefresh(load);
  const isWaiting = useInFront() && !refreshing && allowRefresh;

  useEvery(period, () => refresh(), isWaiting);

  return { refresh, refreshing, allowRefresh };
}
