type Options = {
  /**
   * By default, a fetch is repeated only if the data was changed while the fetch was in flight. With
   * `repeatsOvertakenFetches`, a fetch is also repeated if a newer fetch has finished first. Use this for requests that
   * don't cancel their duplicates, because their responses can arrive in any order.
   */
  repeatsOvertakenFetches?: boolean;
};

/**
 * Creates a fetcher that never returns stale data, for data that the app also changes. If the data is changed while a
 * fetch is in flight, the fetch is repeated:
 *
 * `const walletFetcher = createFreshFetcher();`
 * `const wallet = await walletFetcher.fetchFresh(fetchWallet);`
 * `await saveWallet(changes).finally(walletFetcher.repeatPendingFetches);`
 */
export function createFreshFetcher({ repeatsOvertakenFetches = false }: Options = {}) {
  let fetchCount = 0;
  /** Fetches with a lower number than this are stale, and are repeated when they finish. */
  let oldestValidFetchNumber = 0;

  /**
   * Resolves with data that isn't stale, so that it can be saved in the store. `fetchData` itself must not save
   * anything.
   */
  async function fetchFresh<Value>(fetchData: () => Promise<Value>): Promise<Value> {
    fetchCount += 1;
    const fetchNumber = fetchCount;
    const [outcome] = await Promise.allSettled([fetchData()]);
    // Fetch stale data again, even after an error. A call of `repeatPendingFetches` or a newer fetch can make this
    // fetch stale.
    const isStale = fetchNumber < oldestValidFetchNumber;
    if (isStale) return fetchFresh(fetchData);
    if (outcome.status === 'rejected') throw outcome.reason;
    // Older fetches that are still in flight would return older data, so they have to be repeated.
    if (repeatsOvertakenFetches) oldestValidFetchNumber = fetchNumber;
    return outcome.value;
  }

  /** Call this after each change, even after a failed one: the back end may have saved the data. */
  const repeatPendingFetches = () => {
    // All fetches that have started so far are now stale.
    oldestValidFetchNumber = fetchCount + 1;
  };
  return { fetchFresh, repeatPendingFetches };
}
