import { quietMoment } from '@/core/hooks/afterInteractions';
import { useEvery } from '@/core/hooks/timers';
import { useInFront } from '@/core/hooks/useInFront';
import { useRead } from '@/core/hooks/useRead';

const period = 45_000;

/** Reads what the key names, if there is one, and again and again while its screen is in front. */
export function useVisitPolling<Value>(key: string, read: () => Promise<Value>) {
  const load = async (isAskedFor: boolean) => {
    if (!isAskedFor) await quietMoment();
    return read();
  };
  const reading = useRead(load, { key, isWanted: !!key });
  useEvery(period, reading.catchUp, useInFront() && reading.isKnown && !reading.hasFailed);
  return reading;
}
