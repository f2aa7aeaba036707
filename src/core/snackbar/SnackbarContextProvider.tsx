import { createContext, type ReactNode, useContext, useState, useSyncExternalStore } from 'react';

import { useRegisterWhileMounted } from '../hooks/useRegisterWhileMounted';
import { SnackbarManager } from './SnackbarManager';
import type { SnackbarShowOptions } from './types';

/** A `SnackbarConsumer` outside of all providers uses this default manager, which never gets any messages. */
const SnackbarContext = createContext(new SnackbarManager());

const mountedManagers = new Set<SnackbarManager>();
const getRef = () => [...mountedManagers].at(-1);

/** Lets any code show messages at the `SnackbarConsumer`s inside this provider. */
export function SnackbarContextProvider({ children }: { children?: ReactNode }) {
  const [manager] = useState(() => new SnackbarManager());
  useRegisterWhileMounted(mountedManagers, manager);
  return <SnackbarContext value={manager}>{children}</SnackbarContext>;
}

/** Returns the `SnackbarManager` of the newest mounted provider. The manager shows and hides the messages. */
SnackbarContextProvider.getRef = getRef;

/** Shows a message. Does nothing if no provider is mounted. */
SnackbarContextProvider.show = (options: SnackbarShowOptions) => getRef()?.show(options);

/**
 * Hides the message at the `SnackbarConsumer` with this `id`. By default, hides the visible message at the newest
 * `SnackbarConsumer` that has no `id`.
 */
SnackbarContextProvider.hide = (consumerId?: string) => getRef()?.hide(consumerId);

export const useSnackbarFunctions = () => useContext(SnackbarContext);

export function useSnackbarData(consumerId: string) {
  const { subscribe, getState } = useSnackbarFunctions();
  const { isVisible, message } = useSyncExternalStore(subscribe, () => getState(consumerId));
  return { isVisible, data: message };
}
