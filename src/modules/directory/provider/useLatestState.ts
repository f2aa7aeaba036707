import { useState } from 'react';

export type LatestState<State> = {
  /** Returns the latest state, even before it is rendered. */
  get(): State;
  merge(changes: Partial<State>): void;
};

/**
 * Like `useState`, but the second value can also read the latest state. Code that waits for a response needs the latest
 * state, because the state may have changed since the last render.
 */
export function useLatestState<State extends object>(initialState: State): [State, LatestState<State>] {
  const [state, setState] = useState(initialState);
  const [latestState] = useState(() => {
    let currentState = initialState;
    return {
      get: () => currentState,
      merge(changes: Partial<State>) {
        currentState = { ...currentState, ...changes };
        setState(currentState);
      },
    };
  });
  return [state, latestState];
}
