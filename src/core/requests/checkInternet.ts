import { utc_isOverXSeconds } from '../dates/staleness';
import { store } from '../store/store';
import type { RequestFailure } from './RequestFailure';
import { _head } from './requests';

/** After a response, the back end counts as reachable for this time. */
const validitySeconds = 5;

/** The time of the last response, or 0 after a failed check. When the app starts, the back end counts as reachable. */
let lastResponseTime = Date.now();
let currentCheck: Promise<void> | undefined;

/** Resolves if the back end can be reached, and rejects if not. Concurrent calls share one request. */
export function checkInternet(): Promise<void> {
  if (currentCheck) return currentCheck;
  const hasRecentResponse = !utc_isOverXSeconds(lastResponseTime, validitySeconds);
  if (hasRecentResponse) return Promise.resolve();
  currentCheck = pingBackend().finally(() => {
    currentCheck = undefined;
  });
  return currentCheck;
}

/**
 * Call this before you send a request for each item. If the phone is offline, only one small request then has to time
 * out, instead of all these requests.
 */
export async function canReachBackend(items: unknown[]): Promise<boolean> {
  if (items.length < 2 || store.getState().Connection.hasInternet) return true;
  return checkInternet().then(
    () => true,
    () => false,
  );
}

/** Resolves if the back end responds, even with an error. Rejects without a reason if there is no response. */
async function pingBackend(): Promise<void> {
  const hasErrorResponse = ({ status }: RequestFailure) => status !== undefined;
  const hasResponse = await _head('/time').then(() => true, hasErrorResponse);
  lastResponseTime = hasResponse ? Date.now() : 0;
  if (!hasResponse) return Promise.reject();
}
