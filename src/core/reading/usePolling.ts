import { useInterval } from '../hooks/timers';
import { useAppSelector } from '../store/useAppSelector';

type Query = { hasFailed: boolean; refreshSilently: () => unknown };

/**
 * Refreshes a query at the end of each period while `enabled` is true. When the socket is disconnected and the query
 * has failed, only the retries of `useQuery` continue.
 *
 * A response can take up to 10 seconds, and `useQuery` ignores it if a newer request has been sent. So with a shorter
 * period, the query's function has to return the promise of the request in flight instead of sending another request.
 */
export function usePolling({ hasFailed, refreshSilently }: Query, periodMs: number, enabled = true): void {
  const isDisconnected = useAppSelector((state) => !state.Connection.hasInternet);
  const isRetrying = isDisconnected && hasFailed;
  useInterval(periodMs, refreshSilently, enabled && !isRetrying);
}
