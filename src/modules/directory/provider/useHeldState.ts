import { useState } from 'react';

export type HeldState<State> = { get(): State; merge(change: Partial<State>): void };

/** State that late replies can read and change at once, without waiting for the next drawing. */
export function useHeldState<State extends object>(initial: State): [State, HeldState<State>] {
  const [state, setState] = useState(initial);
  const [held] = useState(() => {
    let current = initial;
    return {
      get: () => current,
      merge(change: Partial<State>) {
        current = { ...current, ...change };
        setState(current);
      },
    };
  });
  return [state, held];
}
