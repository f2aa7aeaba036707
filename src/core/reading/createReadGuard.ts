/**
 * For what reads and writes both put into the store: `const wallet = createReadGuard();`. What was asked for before a later
 * change is dropped, and asked for anew. With `latestWins` so is what a newer question has overtaken, as requests do
 * that don't replace one another.
 */
export function createReadGuard({ latestWins = false } = {}) {
  let questions = 0;
  /** What was asked before this question is out of date. */
  let oldest = 0;
  /** Gives what may be stored. `ask` itself stores nothing. */
  async function read<Value>(ask: () => Promise<Value>): Promise<Value> {
    questions += 1;
    const mine = questions;
    const [outcome] = await Promise.allSettled([ask()]);
    if (mine < oldest) return read(ask);
    if (outcome.status === 'rejected') throw outcome.reason;
    if (latestWins) oldest = mine;
    return outcome.value;
  }
  /** To be called once a write is done, or may be. */
  const invalidate = () => {
    oldest = questions + 1;
  };
  return { read, invalidate };
}
