/**
 * Runs the task for each item, in order and at most `limit` tasks at a time. A failed task doesn't stop the others.
 *
 * By default, the limit is the number of requests that a phone sends at once. More requests would wait in the phone's
 * queue until they time out, and would delay a call or the request that the patient is waiting for.
 */
export async function forEachConcurrent<Item>(items: Item[], task: (item: Item) => Promise<unknown>, limit = 5) {
  // All workers share one iterator, so each item is processed only once.
  const remainingItems = items.values();
  const runWorker = async () => {
    for (const item of remainingItems) await task(item).catch(() => {});
  };
  await Promise.all(Array.from({ length: limit }, runWorker));
}
