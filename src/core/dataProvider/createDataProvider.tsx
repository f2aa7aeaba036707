import type { ComponentType, ReactNode } from 'react';

import { createContext, createContextSelector, useContextValue } from '@/core/contextStore';

/**
 * A provider of data that the app keeps fresh, with its readers, from the hook that makes its value:
 *
 *   export const FilesData = createDataProvider('_filesData', defaultValue, useFilesData);
 *   const files = FilesData.useValue(({ data }) => data.files);
 *
 * The hook gives the same object for as long as nothing in it changed. Without the provider above, readers get the
 * default value.
 */
export function createDataProvider<Key extends string, Value extends object>(
  key: Key,
  defaultValue: Value,
  useProvided: () => Value,
) {
  const Context = createContext(defaultValue);
  /** The value, or what a selector takes from it: then only a change of that draws the component again. */
  const useValue = createContextSelector(Context);

  // biome-ignore lint/correctness/noComponentHookFactories: made once, when its module loads
  const Provider = ({ children }: { children: ReactNode }) => (
    <Context.Provider value={useContextValue(useProvided())}>{children}</Context.Provider>
  );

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
