import { useEffect, useState } from 'react';

import { getPushPermission } from '@/platform/notifications/push';

import { useIsAppActive } from './appState';
import { runAfterInteractions } from './runAfterInteractions';

/** Whether push messages are allowed, as the phone says each time the app comes to the front. */
export function useHasNotifPermission(): boolean {
  const isActive = useIsAppActive();
  const [isAllowed, setIsAllowed] = useState(false);

  useEffect(() => {
    if (!isActive) return;
    let isLatest = true;
    const take = (status: number) => isLatest && setIsAllowed(status > 0);
    const cancel = runAfterInteractions(() => getPushPermission().then(take, () => take(0)));
    return () => {
      isLatest = false;
      cancel();
    };
  }, [isActive]);

  return isAllowed;
}
