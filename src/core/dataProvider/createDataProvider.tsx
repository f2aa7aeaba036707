import { type ComponentType, type ReactNode, useLayoutEffect, useState } from 'react';

import { createContext, createContextSelector, ObservableValue, usePublishValue } from '@/core/contextStore';
import { useAppSelector } from '@/core/store/useAppSelector';

/**
 * Creates a provider for data that many screens use, from a hook that returns the data:
 *
 *   export const FilesData = createDataProvider('_filesData', defaultValue, useFilesData);
 *   const files = FilesData.useValue(({ data }) => data.files);
 *
 * The hook only runs while the patient is signed in. It has to return the same object until the data changes. Without a
 * signed-in patient or a provider, components get the default value.
 */
export function createDataProvider<PropName extends string, Value extends object>(
  propName: PropName,
  defaultValue: Value,
  useData: () => Value,
) {
  const Context = createContext(defaultValue);
  /** With a selector, components only render again when the selected part changes. */
  const useValue = createContextSelector(Context);

  // biome-ignore lint/correctness/noComponentHookFactories: made once, when its module loads
  const Provider = ({ children }: { children: ReactNode }) => {
    const [observableValue] = useState(() => new ObservableValue(defaultValue));
    const isSignedIn = useAppSelector((state) => Boolean(state.Account.accessToken));
    return (
      <Context.Provider value={observableValue}>
        {isSignedIn && <DataUpdater observableValue={observableValue} />}
        {children}
      </Context.Provider>
    );
  };

  /** This component renders before `children`, so that `children` get the new value in the same render. */
  // biome-ignore lint/correctness/noComponentHookFactories: made once, when its module loads
  function DataUpdater({ observableValue }: { observableValue: ObservableValue<Value> }) {
    const value = useData();
    usePublishValue(observableValue, value);
    useLayoutEffect(() => {
      // This component unmounts when the patient signs out, so clear the data.
      const handleUnmount = () => observableValue.set(defaultValue);
      return handleUnmount;
    }, [observableValue]);
    return null;
  }

  /** Wraps a component, which then gets the provider's data in the prop `propName`. */
  function consumer<Props extends Record<PropName, unknown>>(
    Component: ComponentType<Props>,
    selector?: (value: Value) => Props[PropName],
  ) {
    const Consumer = (props: Omit<Props, PropName>) => {
      const value = useValue(selector);
      const allProps = { ...props, [propName]: value } as unknown as Props;
      return <Component {...allProps} />;
    };
    Consumer.displayName = Component.displayName || Component.name;
    return Consumer;
  }

  return { provider: Provider, consumer, useValue };
}
