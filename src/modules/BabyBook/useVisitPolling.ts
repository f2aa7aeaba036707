import { useIsFocused } from '@/core/hooks/useIsFocused';
import { usePolling } from '@/core/reading/usePolling';

const period = 45_000;

/** Keeps fresh what is known of a baby's visits, while its screen is in front. */
export const useVisitPolling = (reading: Parameters<typeof usePolling>[0] & { isLoaded: boolean }) =>
  usePolling(reading, period, useIsFocused() && reading.isLoaded);
