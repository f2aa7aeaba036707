/**
 * Does the work for each item, in order and at most so many at a time. One that fails doesn't hold up the others. The
 * usual number is for requests: a phone sends only a few at once, and each has ten seconds from when it is asked for.
 */
export async function inTurns<Item>(items: Item[], work: (item: Item) => Promise<unknown>, atOnce = 20) {
  const waiting = items.values();
  const worker = async () => {
    for (const item of waiting) await work(item).catch(() => {});
  };
  await Promise.all(Array.from({ length: atOnce }, worker));
}
