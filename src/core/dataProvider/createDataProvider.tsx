import { type ComponentType, type ReactNode, useLayoutEffect, useState } from 'react';

import { createContext, createContextSelector, ObservableValue, usePublishValue } from '@/core/contextStore';
import { useAppSelector } from '@/core/store/useAppSelector';

/**
 * A provider of data that the app keeps fresh, with its readers, from the hook that makes its value:
 *
 *   export const FilesData = createDataProvider('_filesData', defaultValue, useFilesData);
 *   const files = FilesData.useValue(({ data }) => data.files);
 *
 * The hook runs for as long as somebody is signed in, and gives the same object while nothing in it changed. Without an
 * account, and without the provider above, readers get the default value.
 */
export function createDataProvider<Key extends string, Value extends object>(
  key: Key,
  defaultValue: Value,
  useData: () => Value,
) {
  const Context = createContext(defaultValue);
  /** The value, or what a selector takes from it: then only a change of that draws the component again. */
  const useValue = createContextSelector(Context);

  // biome-ignore lint/correctness/noComponentHookFactories: made once, when its module loads
  const Provider = ({ children }: { children: ReactNode }) => {
    const [held] = useState(() => new ObservableValue(defaultValue));
    const isSignedIn = useAppSelector((state) => Boolean(state.Account.accessToken));
    return (
      <Context.Provider value={held}>
        {isSignedIn && <Source held={held} />}
        {children}
      </Context.Provider>
    );
  };

  /** Stands before the readers, so that they see its value in the same pass. */
  // biome-ignore lint/correctness/noComponentHookFactories: made once, when its module loads
  function Source({ held }: { held: ObservableValue<Value> }) {
    usePublishValue(held, useData());
    useLayoutEffect(() => () => held.set(defaultValue), [held]);
    return null;
  }

  /** Wraps a component so that it gets the value, or the selected part, as the prop named by the key. */
  function consumer<Props extends Record<Key, unknown>>(
    Component: ComponentType<Props>,
    selector?: (value: Value) => Props[Key],
  ) {
    const Consumer = (props: Omit<Props, Key>) => (
      <Component {...({ ...props, [key]: useValue(selector) } as unknown as Props)} />
    );
    Consumer.displayName = Component.displayName || Component.name;
    return Consumer;
  }

  return { provider: Provider, consumer, useValue };
}
