/** Does the work for each item, in order and at most so many at a time. One that fails doesn't hold up the others. */
export async function inTurns<Item>(items: Item[], atOnce: number, work: (item: Item) => Promise<unknown>) {
  const waiting = items.values();
  const worker = async () => {
    for (const item of waiting) await work(item).catch(() => {});
  };
  await Promise.all(Array.from({ length: atOnce }, worker));
}
