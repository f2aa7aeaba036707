import {
  addNotificationResponseReceivedListener,
  clearLastNotificationResponse,
  getLastNotificationResponse,
  type Notification,
} from 'expo-notifications';

import { openStorage } from '../storage';

/** A notification belongs either to a push message, or to the app, which has shown it itself. */
type Source = 'push' | 'app';

const storage = openStorage('presses');

export function getSource({ request: { trigger } }: Notification): Source {
  const isPush = !!trigger && 'type' in trigger && trigger.type === 'push';
  return isPush ? 'push' : 'app';
}

/** Returns the notification whose press started the app, if it has this source. Returns it only once. */
export function takeInitialNotification(source: Source): Notification | null {
  const notification = getLastNotificationResponse()?.notification;
  if (!notification || getSource(notification) !== source) return null;
  return registerPress(notification) ? notification : null;
}

/** Calls the listener when the user presses a notification with this source. */
export function onNotificationPress(source: Source, listener: (notification: Notification) => void): () => void {
  const subscription = addNotificationResponseReceivedListener(({ notification }) => {
    if (getSource(notification) !== source) return;
    if (registerPress(notification)) listener(notification);
  });
  return () => subscription.remove();
}

/**
 * Returns false if the press has been handled before. Android can report the last press again when it restarts the app
 * after it has ended it.
 */
function registerPress({ request: { identifier } }: Notification): boolean {
  // Otherwise `takeInitialNotification` would later return this notification, even though it didn't start the app.
  clearLastNotificationResponse();
  const isNewPress = storage.get('last') !== identifier;
  storage.set('last', identifier);
  return isNewPress;
}
