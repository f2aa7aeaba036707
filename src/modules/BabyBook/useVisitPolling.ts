import { useInFront } from '@/core/hooks/useInFront';
import { usePolling } from '@/core/reading/usePolling';

const period = 45_000;

/** Keeps fresh what is known of a baby's visits, while its screen is in front. */
export const useVisitPolling = (reading: Parameters<typeof usePolling>[0] & { isKnown: boolean }) =>
  usePolling(reading, period, useInFront() && reading.isKnown);
