import { useEffect } from 'react';

import { useIsAppActive } from '@/core/hooks/appState';
import { useHasNotifPermission } from '@/core/hooks/useHasNotifPermission';
import { onPushToken, registerDevice } from '@/platform/notifications/push';

import { makeChannel } from './displayNotification';
import { registerFCMToAccount } from './registerFCMToAccount';

/** Keeps the account told where this phone can be reached, whenever the app is in front and may get messages. */
export function NotificationRegister() {
  const isActive = useIsAppActive();
  const isAllowed = useHasNotifPermission();

  useEffect(() => {
    if (!isActive || !isAllowed) return;
    void register();
    return onPushToken(register);
  }, [isActive, isAllowed]);

  return null;
}

async function register(): Promise<void> {
  await Promise.allSettled([makeChannel(), registerDevice()]);
  registerFCMToAccount();
}
