import { useIsFocused } from '@/core/hooks/useIsFocused';
import { usePolling } from '@/core/reading/usePolling';

const pollingPeriodMs = 45_000;

type Query = Parameters<typeof usePolling>[0] & { isLoaded: boolean };

export function useConsultationPolling(query: Query) {
  const isFocused = useIsFocused();
  usePolling(query, pollingPeriodMs, isFocused && query.isLoaded);
}
