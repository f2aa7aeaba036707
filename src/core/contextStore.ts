import {
  type Context,
  createContext as createReactContext,
  useContext,
  useLayoutEffect,
  useMemo,
  useState,
  useSyncExternalStore,
} from 'react';

import { EMPTY_VALUES } from './values';

/**
 * A value that changes often, handed down as one object that never changes: so a change draws only the components whose
 * selected part of it is another one.
 */
export type ContextStore<Value> = { getState(): Value; subscribe(listener: () => void): () => void };

export class ObservableValue<Value> implements ContextStore<Value> {
  value: Value;
  private readonly listeners = new Set<() => void>();

  constructor(value: Value) {
    this.value = value;
  }

  getState = () => this.value;

  subscribe = (listener: () => void) => {
    this.listeners.add(listener);
    return () => {
      this.listeners.delete(listener);
    };
  };

  notify = () => {
    for (const listener of this.listeners) listener();
  };

  set(value: Value) {
    this.value = value;
    this.notify();
  }
}

/** Without a provider above, readers get the default value. */
export const createContext = <Value extends object>(defaultValue = EMPTY_VALUES.object as Value) =>
  createReactContext<ContextStore<Value>>(new ObservableValue(defaultValue));

/** What a provider hands down: one object for its whole life, with the value that it was last drawn with. */
export function useContextValue<Value>(value: Value): ContextStore<Value> {
  const [held] = useState(() => new ObservableValue(value));
  usePublishValue(held, value);
  return held;
}

/** Makes it hold the value of the last drawing. */
export function usePublishValue<Value>(held: ObservableValue<Value>, value: Value): void {
  // At once, so that what is drawn after this in the same pass doesn't see the former value.
  held.value = value;
  useLayoutEffect(() => held.set(value), [held, value]);
}

const whole = (value: unknown) => value;

/** The hook that selects from such a context; without a selector it gives the whole value. */
export const createContextSelector =
  <Value>(context: Context<ContextStore<Value>>) =>
  <Result = Value>(selector = whole as (value: Value) => Result): Result => {
    const { getState, subscribe } = useContext(context);
    const select = useMemo(() => selectOnce(getState, selector), [getState, selector]);
    return useSyncExternalStore(subscribe, select);
  };

/** A selector may build a new record at each call; for one value it is asked once. */
function selectOnce<Value, Result>(getState: () => Value, selector: (value: Value) => Result): () => Result {
  let last: { value: Value; result: Result } | undefined;
  return () => {
    const value = getState();
    if (last?.value !== value) last = { value, result: selector(value) };
    return last.result;
  };
}
