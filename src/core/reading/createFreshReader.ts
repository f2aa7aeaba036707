type Options = {
  /**
   * By default, a read is repeated only if the data was written while the read was in flight. With `latestWins`, a read
   * is also repeated if a newer read has finished first. Use this for requests that don't cancel their duplicates,
   * because their responses can arrive in any order.
   */
  latestWins?: boolean;
};

/**
 * Creates a reader whose results are never stale, for data that is both read and written. If the data is written while
 * a read is in flight, the read is repeated:
 *
 * `const walletReader = createFreshReader();`
 * `const wallet = await walletReader.read(fetchWallet);`
 * `await saveWallet(changes).finally(walletReader.repeatPendingReads);`
 */
export function createFreshReader({ latestWins: mustRepeatOvertakenReads = false }: Options = {}) {
  let readCount = 0;
  /**
   * The reads are numbered from 1. Those with a lower number than this are stale, and are repeated when they finish.
   */
  let oldestValidReadNumber = 0;

  /**
   * Resolves with data that isn't stale, so that it can be saved in the store. `fetchData` itself must not save
   * anything.
   */
  async function read<Value>(fetchData: () => Promise<Value>): Promise<Value> {
    readCount += 1;
    const readNumber = readCount;
    const [outcome] = await Promise.allSettled([fetchData()]);
    // While the data was being fetched, `repeatPendingReads` or a newer read may have raised `oldestValidReadNumber`.
    // Then fetch the data again, even after an error.
    const isStale = readNumber < oldestValidReadNumber;
    if (isStale) return read(fetchData);
    if (outcome.status === 'rejected') throw outcome.reason;
    // Older reads that are still in flight would return older data, so they have to be repeated.
    if (mustRepeatOvertakenReads) oldestValidReadNumber = readNumber;
    return outcome.value;
  }

  /** Call this after each write, even after a failed one: the back end may have saved the data. */
  const repeatPendingReads = () => {
    // All reads that have started so far are now stale.
    oldestValidReadNumber = readCount + 1;
  };
  return { read, repeatPendingReads };
}
