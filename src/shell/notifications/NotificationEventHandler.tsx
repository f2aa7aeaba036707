import { useContext, useEffect } from 'react';

import { afterInteractions } from '@/core/hooks/afterInteractions';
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
    const stops = [
      afterInteractions(() => takeOpening().then((opening) => opening && notificationHandler(opening))),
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
