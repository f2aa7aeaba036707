import { useContext, useEffect } from 'react';

import { onNotificationEvent } from '@/platform/localNotifications';
import { onPushMessage, onPushOpened } from '@/platform/push';

import { displayNotification } from './displayNotification';
import { InitialNotificationContext } from './NotificationAppWrapper';
import { notifeeEventHandler, notificationHandler } from './notificationHandler';
import { useDeviceRegistration } from './useDeviceRegistration';

/** Leads from notifications to their screens; draws nothing. */
export function NotificationEventHandler() {
  const takeOpening = useContext(InitialNotificationContext);
  useDeviceRegistration();

  useEffect(() => {
    const opening = takeOpening();
    if (opening) void notificationHandler(opening);
    const stops = [
      onPushMessage(displayNotification),
      onPushOpened((message) => notificationHandler(message)),
      onNotificationEvent(notifeeEventHandler),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  }, [takeOpening]);

  return null;
}
