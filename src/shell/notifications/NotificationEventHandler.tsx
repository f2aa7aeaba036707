import { useContext, useEffect } from 'react';

import { runAfterInteractions } from '@/core/hooks/runAfterInteractions';
import { onNotificationEvent } from '@/platform/notifications/localNotifications';
import { onPushMessage, onPushOpened } from '@/platform/notifications/push';

import { initialNotificationHandling } from '../initialNotification';
import { displayNotification } from './displayNotification';
import { InitialNotificationContext } from './NotificationAppWrapper';
import { NotificationRegister } from './NotificationRegister';
import { notifeeEventHandler, notificationHandler } from './notificationHandler';

/** Shows push messages as notifications, and opens the screens of pressed notifications. Renders nothing. */
export function NotificationEventHandler() {
  const takeInitialNotification = useContext(InitialNotificationContext);

  useEffect(() => {
    const allowInitialLink = delayInitialLink();
    const handleInitialNotification = async () => {
      const notification = await takeInitialNotification();
      if (notification) await notificationHandler(notification);
    };
    const cancelInitialHandling = runAfterInteractions(() => handleInitialNotification().finally(allowInitialLink));
    const removeListeners = [
      onPushMessage(displayNotification),
      onPushOpened((message) => notificationHandler(message)),
      onNotificationEvent(notifeeEventHandler),
    ];
    return () => {
      cancelInitialHandling();
      // A cancelled task doesn't call `allowInitialLink`.
      allowInitialLink();
      for (const removeListener of removeListeners) removeListener();
    };
  }, [takeInitialNotification]);

  return <NotificationRegister />;
}

/** Makes the app wait before it follows the link that opened it. Returns a function that ends the wait. */
function delayInitialLink(): () => void {
  let endWait = () => {};
  initialNotificationHandling.current = new Promise<void>((resolve) => {
    endWait = resolve;
  });
  return endWait;
}
