import { useEvery, useSettled } from '../hooks/timers';
import { useAppSelector } from '../store/useAppSelector';

/** In milliseconds: so long a slow line may take for the try that follows a failure. */
const patience = 5000;

type Reading = { hasFailed: boolean; catchUp: () => unknown };

/**
 * Reads again at the end of each period, for as long as `isOn` holds. On a dead line only the tries of `useRead` go on:
 * they get rarer, and the next one comes as soon as the line is back.
 *
 * Gives whether what is shown may be old. A single look that fails is made good before anybody has to know: its message
 * would come and go all the time, and move the page under the finger.
 */
export function usePolling({ hasFailed, catchUp }: Reading, period: number, isOn = true): boolean {
  const isCut = useAppSelector((state) => !state.Connection.hasInternet);
  useEvery(period, catchUp, isOn && !(isCut && hasFailed));
  return useSettled(Number(hasFailed), patience) > 0 && hasFailed;
}
