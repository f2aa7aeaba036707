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
 * A store for a context value that changes often. The context contains the store, which is always the same object. So
 * React only renders the components whose selected part of the value has changed.
 */
export type ContextStore<Value> = { getState(): Value; subscribe(listener: () => void): () => void };

/**
 * A value that components can share without a context or the Redux store. They read it with `useSyncExternalStore`, and
 * render again after each `set`.
 */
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
    for (const notifyListener of this.listeners) notifyListener();
  };

  set(value: Value) {
    this.value = value;
    this.notify();
  }
}

/**
 * Creates a context that contains a store instead of the value itself. Otherwise, a new value would render all
 * components that use the context. Components without a provider above them get the default value.
 */
export const createContext = <Value extends object>(defaultValue = EMPTY_VALUES.object as Value) =>
  createReactContext<ContextStore<Value>>(new ObservableValue(defaultValue));

/** Returns a store for a provider. The store is always the same object, and contains the value of the latest render. */
export function useContextValue<Value>(value: Value): ContextStore<Value> {
  const [observableValue] = useState(() => new ObservableValue(value));
  usePublishValue(observableValue, value);
  return observableValue;
}

/** Call this in a provider, so that all components that read `observableValue` get the provider's latest value. */
export function usePublishValue<Value>(observableValue: ObservableValue<Value>, value: Value): void {
  // Set the value during rendering, so that components that render later already read it. The layout effect notifies
  // the components that have rendered earlier.
  observableValue.value = value;
  useLayoutEffect(() => observableValue.set(value), [observableValue, value]);
}

const selectWholeValue = (value: unknown) => value;

/** Creates a hook that selects a part of the context's value. Without a selector, the hook returns the whole value. */
export const createContextSelector =
  <Value>(context: Context<ContextStore<Value>>) =>
  <Result = Value>(selector = selectWholeValue as (value: Value) => Result): Result => {
    const { getState, subscribe } = useContext(context);
    const getSelectedPart = useMemo(() => createCachedGetter(getState, selector), [getState, selector]);
    return useSyncExternalStore(subscribe, getSelectedPart);
  };

/**
 * Calls the selector only once for each value. Some selectors return a new object in each call, and React would treat
 * the new object as a change.
 */
function createCachedGetter<Value, Result>(getState: () => Value, selector: (value: Value) => Result): () => Result {
  let cache: { value: Value; result: Result } | undefined;
  return () => {
    const value = getState();
    if (cache?.value !== value) cache = { value, result: selector(value) };
    return cache.result;
  };
}
