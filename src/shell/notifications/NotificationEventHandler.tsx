import { useContext, useEffect } from 'react';

import { runAfterInteractions } from '@/core/hooks/runAfterInteractions';
import { onNotificationEvent } from '@/platform/notifications/localNotifications';
import { onPushMessage, onPushOpened } from '@/platform/notifications/push';

import { openingNotification } from '../opening';
import { displayNotification } from './displayNotification';
import { InitialNotificationContext } from './NotificationAppWrapper';
import { NotificationRegister } from './NotificationRegister';
import { notifeeEventHandler, notificationHandler } from './notificationHandler';

/** Leads from notifications to their screens; draws nothing. */
export function NotificationEventHandler() {
  const takeOpening = useContext(InitialNotificationContext);

  useEffect(() => {
    let routed = () => {};
    openingNotification.routed = new Promise<void>((resolve) => {
      routed = resolve;
    });
    const routeOpening = () => takeOpening().then((opening) => opening && notificationHandler(opening));
    const stops = [
      runAfterInteractions(() => routeOpening().finally(routed)),
      routed,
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
