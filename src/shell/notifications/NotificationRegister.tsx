import { useEffect } from 'react';

import { useIsAppActive } from '@/core/hooks/appState';
import { useHasNotifPermission } from '@/core/hooks/useHasNotifPermission';
import { onPushToken, registerDevice } from '@/platform/notifications/push';

import { createAppChannel } from './displayNotification';
import { registerFCMToAccount } from './registerFCMToAccount';

/**
 * Registers the phone for push messages when the app returns to the foreground or the push token changes. Does nothing
 * while notifications are not allowed. Renders nothing.
 */
export function NotificationRegister() {
  const isAppActive = useIsAppActive();
  const areNotificationsAllowed = useHasNotifPermission();

  useEffect(() => {
    if (!isAppActive || !areNotificationsAllowed) return;
    void registerPhone();
    return onPushToken(registerPhone);
  }, [isAppActive, areNotificationsAllowed]);

  return null;
}

async function registerPhone(): Promise<void> {
  await Promise.allSettled([createAppChannel(), registerDevice()]);
  registerFCMToAccount();
}
