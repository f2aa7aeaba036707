import type { ReactNode } from 'react';

import type { SnackbarShowOptions } from './types';

export function SnackbarContextProvider({ children }: { children?: ReactNode }) {
  return children;
}

/** Sends a message to the provider that was mounted last; without one nothing happens. */
SnackbarContextProvider.show = (_options: SnackbarShowOptions): void => {};

/** Hides the message of a host, or of the newest nameless host. */
SnackbarContextProvider.hide = (_host?: string): void => {};
