import { createContext, type ReactNode, useEffect, useState } from 'react';

import { Snackbars } from './Snackbars';
import type { SnackbarShowOptions } from './types';

/** Hosts outside of any provider get one that nobody sends to. */
export const SnackbarContext = createContext(new Snackbars());

const mounted = new Set<Snackbars>();
const newest = () => [...mounted].at(-1);

/** Lets the hosts below it show messages, which any code may send. */
export function SnackbarContextProvider({ children }: { children?: ReactNode }) {
  const [snackbars] = useState(() => new Snackbars());

  useEffect(() => {
    mounted.add(snackbars);
    return () => void mounted.delete(snackbars);
  }, [snackbars]);

  return <SnackbarContext value={snackbars}>{children}</SnackbarContext>;
}

/** Sends a message to the provider that was mounted last; without one nothing happens. */
SnackbarContextProvider.show = (options: SnackbarShowOptions) => newest()?.show(options);

/** Hides the message of a host, or of the newest nameless host. */
SnackbarContextProvider.hide = (host?: string) => newest()?.hide(host);
