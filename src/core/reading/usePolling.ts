import { useInterval } from '../hooks/timers';
import { useAppSelector } from '../store/useAppSelector';

type Reading = { hasFailed: boolean; refreshSilently: () => unknown };

/**
 * Reads again at the end of each period, for as long as `enabled` holds. On a dead line only the tries of `useRead` go on:
 * they get rarer, and the next one comes as soon as the line is back. An answer may take ten seconds, and only the newest
 * counts: with a shorter period, what reads has to join a reading that is under way.
 */
export function usePolling({ hasFailed, refreshSilently }: Reading, period: number, enabled = true): void {
  const isCut = useAppSelector((state) => !state.Connection.hasInternet);
  useInterval(period, refreshSilently, enabled && !(isCut && hasFailed));
}
