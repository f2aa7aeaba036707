type Options = {
  /** Whether to repeat a fetch if a newer one has finished first. The late response could contain older data. */
  repeatsOlderFetches?: boolean;
};

/**
 * Creates a fetcher that never returns stale data, for data that the app also changes. If the data is changed while a
 * fetch is in flight, the fetch is repeated:
 *
 * `const walletFetcher = createFreshFetcher();`
 * `const wallet = await walletFetcher.fetchFresh(fetchWallet);`
 * `await saveWallet(changes).finally(walletFetcher.repeatPendingFetches);`
 */
export function createFreshFetcher({ repeatsOlderFetches = false }: Options = {}) {
  let writeCount = 0;
  let fetchCount = 0;
  let newestFinishedFetch = 0;

  /** `fetchData` must not save its data, because the data can be stale. Save the result of `fetchFresh`. */
  async function fetchFresh<Value>(fetchData: () => Promise<Value>): Promise<Value> {
    fetchCount += 1;
    const fetchNumber = fetchCount;
    const writeCountAtStart = writeCount;
    const [outcome] = await Promise.allSettled([fetchData()]);
    const hasDataChanged = writeCount > writeCountAtStart;
    const hasNewerFetchFinished = newestFinishedFetch > fetchNumber;
    const isStale = hasDataChanged || (repeatsOlderFetches && hasNewerFetchFinished);
    // Repeat a stale fetch even if it has failed: its error doesn't matter any more.
    if (isStale) return fetchFresh(fetchData);
    if (outcome.status === 'rejected') throw outcome.reason;
    newestFinishedFetch = fetchNumber;
    return outcome.value;
  }

  /**
   * Makes each pending `fetchFresh` fetch again when its response arrives. Call this after each write, even a failed
   * one: the back end may have saved the data.
   */
  const repeatPendingFetches = () => {
    writeCount += 1;
  };
  return { fetchFresh, repeatPendingFetches };
}
