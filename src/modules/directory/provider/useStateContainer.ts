import { useState } from 'react';

export type StateContainer<State> = {
  /** Returns the latest state, even before it is rendered. */
  get(): State;
  merge(changes: Partial<State>): void;
};

/**
 * Like `useState`, but the second value can also read the latest state. Code that waits for a response needs the latest
 * state, because the state may have changed since the last render.
 */
export function useStateContainer<State extends object>(initialState: State): [State, StateContainer<State>] {
  const [state, setState] = useState(initialState);
  const [stateContainer] = useState(() => {
    let latestState = initialState;
    return {
      get: () => latestState,
      merge(changes: Partial<State>) {
        latestState = { ...latestState, ...changes };
        setState(latestState);
      },
    };
  });
  return [state, stateContainer];
}
