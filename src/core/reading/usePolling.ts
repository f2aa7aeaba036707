import { useInterval } from '../hooks/timers';
import { useAppSelector } from '../store/useAppSelector';

type Query = { hasFailed: boolean; refreshSilently: () => unknown };

/**
 * Refreshes a query at the end of each period while `enabled` is true. When the socket is disconnected and the query
 * has failed, only the retries of `useQuery` continue.
 *
 * Polling continues while another screen covers this one, and while the app is in the background. To prevent this,
 * include `useIsFocused()` and `useIsAppActive()` in `enabled`.
 *
 * A response can take up to 10 seconds. With a shorter period, the next GET request would abort the previous one (see
 * `PendingRequest`), and `useQuery` ignores all responses but the newest. On a slow connection, no data would arrive.
 * So the query's function then has to return the promise of the request in flight instead of sending another request.
 * Example: `checkStatus` of `QueueTracker`.
 */
export function usePolling({ hasFailed, refreshSilently }: Query, periodMs: number, enabled = true): void {
  const isDisconnected = useAppSelector((state) => !state.Connection.hasInternet);
  const isRetrying = isDisconnected && hasFailed;
  useInterval(periodMs, refreshSilently, enabled && !isRetrying);
}
