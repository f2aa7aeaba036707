import { useEffect, useState } from 'react';

import { getPushPermission } from '@/platform/notifications/push';

import { useIsAppActive } from './appState';
import { runAfterInteractions } from './runAfterInteractions';

/** Whether push notifications are allowed. Checks the permission each time the app returns to the foreground. */
export function useHasNotifPermission(): boolean {
  const isAppActive = useIsAppActive();
  const [isPushAllowed, setIsPushAllowed] = useState(false);

  useEffect(() => {
    if (!isAppActive) return;
    let isLatestCheck = true;
    const handleStatus = (status: number) => {
      if (isLatestCheck) setIsPushAllowed(status > 0);
    };
    const handleFailure = () => handleStatus(0);
    const cancelScheduledCheck = runAfterInteractions(() => getPushPermission().then(handleStatus, handleFailure));
    return () => {
      cancelScheduledCheck();
      // If the check has already started, its result is ignored.
      isLatestCheck = false;
    };
  }, [isAppActive]);

  return isPushAllowed;
}
