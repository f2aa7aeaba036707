import { useEffect } from 'react';

import { RemoteUpdaterRestartLock } from '@/platform/releases/updates';

/** A counter, because the next screen of a call opens before the previous screen closes. */
let openCallScreenCount = 0;

/** Prevents the app from restarting for an update while a screen of a call is open. */
export function usePreventRestartForUpdate(): void {
  useEffect(() => {
    openCallScreenCount += 1;
    RemoteUpdaterRestartLock.disallow();
    return () => {
      openCallScreenCount -= 1;
      if (openCallScreenCount === 0) RemoteUpdaterRestartLock.allow();
    };
  }, []);
}
