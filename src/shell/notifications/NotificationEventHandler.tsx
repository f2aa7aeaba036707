import { useContext, useEffect } from 'react';

import { onNotificationEvent } from '@/platform/localNotifications';
import { onPushMessage, onPushOpened } from '@/platform/push';

import { displayNotification } from './displayNotification';
import { InitialNotificationContext } from './NotificationAppWrapper';
import { NotificationRegister } from './NotificationRegister';
import { notifeeEventHandler, notificationHandler } from './notificationHandler';

/** Leads from notifications to their screens; draws nothing. */
export function NotificationEventHandler() {
  const takeOpening = useContext(InitialNotificationContext);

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

  return <NotificationRegister />;
}
