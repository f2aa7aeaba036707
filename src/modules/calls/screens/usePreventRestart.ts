import { useEffect } from 'react';

import { RemoteUpdaterRestartLock } from '@/platform/releases/updates';

/** Several screens can be open at once, because the next screen of a call opens before the previous screen closes. */
let openScreenCount = 0;

/** Prevents the app from restarting for an update while the screen is open. */
export function usePreventRestart(): void {
  useEffect(() => {
    openScreenCount += 1;
    RemoteUpdaterRestartLock.disallow();
    return () => {
      openScreenCount -= 1;
      if (openScreenCount === 0) RemoteUpdaterRestartLock.allow();
    };
  }, []);
}
