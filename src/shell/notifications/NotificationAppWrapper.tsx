import { createContext, type ReactNode, useEffect, useState } from 'react';

import { refreshFCMToken } from '@/core/deviceToken';
import { store } from '@/core/store/store';
import { getInitialNotification } from '@/platform/notifications/localNotifications';
import { getInitialMessage } from '@/platform/notifications/push';
import type { PushData } from '@/platform/notifications/push.types';

type InitialNotification = { data?: PushData } | null;

/** Returns the notification that opened the app, but only on the first call. */
export const InitialNotificationContext = createContext<() => Promise<InitialNotification>>(async () => null);

/** Provides the notification that opened the app, and replaces the push token after a major update. */
export function NotificationAppWrapper({ children }: { children: ReactNode }) {
  const [takeInitialNotification] = useState(createInitialNotificationGetter);
  useNewTokenAfterUpdate();
  return <InitialNotificationContext value={takeInitialNotification}>{children}</InitialNotificationContext>;
}

/** Replaces the push token at the first start after a major update of the app. */
function useNewTokenAfterUpdate(): void {
  // Read `newVersion` during the first render, because an effect of `AccountChecker` can reset it.
  const [isMajorUpdate] = useState(() => store.getState().System.newVersion);
  useEffect(() => {
    if (isMajorUpdate) void refreshFCMToken();
  }, [isMajorUpdate]);
}

function createInitialNotificationGetter(): () => Promise<InitialNotification> {
  // `NotificationEventHandler` calls this getter whenever it mounts, but must open the notification's screen only once.
  let isNotificationTaken = false;
  return async () => {
    if (isNotificationTaken) return null;
    isNotificationTaken = true;
    return findInitialNotification();
  };
}

async function findInitialNotification(): Promise<InitialNotification> {
  const [localNotification, pushMessage] = await Promise.all([
    getInitialNotification().catch(() => null),
    getInitialMessage().catch(() => null),
  ]);
  return localNotification ?? pushMessage ?? null;
}
