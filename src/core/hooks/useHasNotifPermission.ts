import { useEffect, useState } from 'react';

import { getPushPermission } from '@/platform/notifications/push';

import { useIsAppActive } from './appState';
import { runAfterInteractions } from './runAfterInteractions';

/** Whether push notifications are allowed. Checks the permission each time the app returns to the foreground. */
export function useHasNotifPermission(): boolean {
  const isActive = useIsAppActive();
  const [isAllowed, setIsAllowed] = useState(false);

  useEffect(() => {
    if (!isActive) return;
    let isLatestCheck = true;
    const updateIsAllowed = (isPermitted: boolean) => {
      if (isLatestCheck) setIsAllowed(isPermitted);
    };
    const checkPermission = () =>
      getPushPermission().then(
        (status) => updateIsAllowed(status > 0),
        () => updateIsAllowed(false),
      );
    const cancelCheck = runAfterInteractions(checkPermission);
    return () => {
      isLatestCheck = false;
      cancelCheck();
    };
  }, [isActive]);

  return isAllowed;
}
