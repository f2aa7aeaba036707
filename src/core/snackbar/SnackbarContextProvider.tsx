import { createContext, type ReactNode, useContext, useState, useSyncExternalStore } from 'react';

import { useRegisterWhileMounted } from '../hooks/useRegisterWhileMounted';
import { Snackbars } from './Snackbars';
import type { SnackbarShowOptions } from './types';

/** Hosts outside of any provider get one that nobody sends to. */
const SnackbarContext = createContext(new Snackbars());

const mounted = new Set<Snackbars>();
const getRef = () => [...mounted].at(-1);

/** Lets the hosts below it show messages, which any code may send. */
export function SnackbarContextProvider({ children }: { children?: ReactNode }) {
  const [snackbars] = useState(() => new Snackbars());
  useRegisterWhileMounted(mounted, snackbars);
  return <SnackbarContext value={snackbars}>{children}</SnackbarContext>;
}

/** The messages of the provider that was mounted last. */
SnackbarContextProvider.getRef = getRef;

/** Sends a message to them; without a provider nothing happens. */
SnackbarContextProvider.show = (options: SnackbarShowOptions) => getRef()?.show(options);

/** Hides the message of a host, or the newest at a nameless one. */
SnackbarContextProvider.hide = (host?: string) => getRef()?.hide(host);

/** The messages of the nearest provider, as its hosts need them. */
export const useSnackbarFunctions = () => useContext(SnackbarContext);

/** What a host holds, and whether it is to be seen. */
export function useSnackbarData(host: string) {
  const { subscribe, stateOf } = useSnackbarFunctions();
  const { visible, message } = useSyncExternalStore(subscribe, () => stateOf(host));
  return { isVisible: visible, data: message };
}
