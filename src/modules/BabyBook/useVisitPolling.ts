import { useInFront } from '@/core/hooks/useInFront';
import { usePolling } from '@/core/reading/usePolling';
import { useBabyRead } from '@/modules/healthRecords/useBabyRead';

const period = 45_000;

/** `useBabyRead`, and again and again while its screen is in front. */
export function useVisitPolling<Value>(read: () => Promise<Value>, about: unknown[], isWanted = true) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: checked where this is called
  const reading = useBabyRead(read, about, { isWanted });
  usePolling(reading, period, useInFront() && reading.isKnown);
  return reading;
}
