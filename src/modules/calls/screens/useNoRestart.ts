import { useEffect } from 'react';

import { RemoteUpdaterRestartLock } from '@/platform/releases/updates';

/** One call screen opens before the other has closed. */
let open = 0;

/** No update restarts the app while the screen is open. */
export function useNoRestart(): void {
  useEffect(() => {
    open += 1;
    RemoteUpdaterRestartLock.disallow();
    return () => {
      open -= 1;
      if (!open) RemoteUpdaterRestartLock.allow();
    };
  }, []);
}
