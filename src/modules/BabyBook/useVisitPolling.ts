import { useEvery } from '@/core/hooks/timers';
import { useInFront } from '@/core/hooks/useInFront';
import { useBabyRead } from '@/modules/healthRecords/useBabyRead';

const period = 45_000;

/** Reads what the key names, if there is one, and again and again while its screen is in front. */
export function useVisitPolling<Value>(key: string, read: () => Promise<Value>) {
  const reading = useBabyRead(key, read);
  useEvery(period, reading.catchUp, useInFront() && reading.isFresh);
  return reading;
}
