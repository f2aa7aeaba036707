/**
 * For what reads and writes both put into the store: `const wallet = inStep();`. An answer that was asked for before a
 * later change is dropped, and asked for anew.
 */
export function inStep() {
  let changes = 0;
  /** Gives what may be stored. `ask` itself stores nothing. */
  async function read<Value>(ask: () => Promise<Value>): Promise<Value> {
    const known = changes;
    const answer = await ask();
    return known === changes ? answer : read(ask);
  }
  /** To be called once a write is done, or may be. */
  const noteChange = () => {
    changes += 1;
  };
  return { read, noteChange };
}
