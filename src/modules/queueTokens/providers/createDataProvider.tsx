import type { ComponentType, ReactNode } from 'react';

import { createContext, createContextSelector, useContextValue } from '@/core/contextStore';

/** One for each kind of data that the app keeps fresh; also the name of the prop that a wrapped component gets. */
export type DataKey =
  | '_tokenData'
  | '_filesData'
  | '_appointmentData'
  | '_servicesData'
  | '_messagesData'
  | '_deliveryHours'
  | '_directoryData';

/** What most of them hand down. A callback of one name means the same in each of them. */
export type RefreshableData<Data, Refresh extends unknown[] = []> = {
  /** Whether `data` was built once. */
  ready: boolean;
  refreshing: boolean;
  data: Data;
  /** Fetches, each at its own pace. */
  func__Refresh(...how: Refresh): void;
  /**
   * Builds `data` anew from the store, without a fetch. What follows is told to go on in any case, so that a screen can
   * pass `func__Refresh`.
   */
  func__CreateData(then?: (force: true) => void): void;
  /** Ends the periodic refresh. */
  func__DestroyInterval(): void;
  /** Rests while the screen that uses it is hidden. */
  func__StopAll(): void;
};

/**
 * A provider with its readers, from the hook that makes its value:
 *
 *   export const FilesData = createDataProvider('_filesData', defaultValue, useFilesData);
 *   const files = FilesData.useValue(({ data }) => data.files);
 *
 * The hook gives the same object for as long as nothing in it changed. Without the provider above, readers get the
 * default value.
 */
export function createDataProvider<Key extends DataKey, Value extends object>(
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
