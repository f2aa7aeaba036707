import { useIsFocused } from '@/core/hooks/useIsFocused';
import { usePolling } from '@/core/reading/usePolling';

const pollingPeriodMs = 45_000;

type Query = Parameters<typeof usePolling>[0] & { isLoaded: boolean };

/** Refreshes the data of a baby's past consultation while the screen is focused. */
export function usePastConsultationPolling(query: Query) {
  const isFocused = useIsFocused();
  usePolling(query, pollingPeriodMs, isFocused && query.isLoaded);
}
