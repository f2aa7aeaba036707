/**
 * Does the work for each item, in order and at most so many at a time. One that fails doesn't hold up the others. The
 * usual number is that of requests which a phone sends at once: more would use up their ten seconds in its queue, and
 * hold up a call or what somebody presses for.
 */
export async function forEachConcurrent<Item>(items: Item[], work: (item: Item) => Promise<unknown>, limit = 5) {
  const waiting = items.values();
  const worker = async () => {
    for (const item of waiting) await work(item).catch(() => {});
  };
  await Promise.all(Array.from({ length: limit }, worker));
}
