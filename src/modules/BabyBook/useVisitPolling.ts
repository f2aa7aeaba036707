import { useInFront } from '@/core/hooks/useInFront';
import { usePolling } from '@/core/reading/usePolling';
import { useBabyRead } from '@/modules/healthRecords/useBabyRead';

const period = 45_000;

/** Reads what the key names, if there is one, and again and again while its screen is in front. */
export function useVisitPolling<Value>(key: string, read: () => Promise<Value>) {
  const reading = useBabyRead(key, read);
  usePolling(reading, period, useInFront() && reading.isKnown);
  return reading;
}
