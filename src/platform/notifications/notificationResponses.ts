import {
  addNotificationResponseReceivedListener,
  clearLastNotificationResponse,
  getLastNotificationResponse,
  type Notification,
} from 'expo-notifications';

import { openStorage } from '../storage';

/** What created the notification: a push message, or a call of `showNotification`. */
type Source = 'push' | 'app';

const storage = openStorage('presses');

export function getSource({ request: { trigger } }: Notification): Source {
  const isPush = !!trigger && 'type' in trigger && trigger.type === 'push';
  return isPush ? 'push' : 'app';
}

/** Returns the notification whose press started the app, but only on the first call. */
export function takeInitialNotification(source: Source): Notification | null {
  const notification = getLastNotificationResponse()?.notification;
  if (!notification || getSource(notification) !== source) return null;
  const isNewPress = registerPress(notification);
  return isNewPress ? notification : null;
}

/**
 * Calls the listener when the user presses a notification from this source. Returns a function that removes the
 * listener.
 */
export function onNotificationPress(source: Source, listener: (notification: Notification) => void): () => void {
  const subscription = addNotificationResponseReceivedListener(({ notification }) => {
    if (getSource(notification) !== source) return;
    // Android can report the last press again after it has restarted the app.
    const isNewPress = registerPress(notification);
    if (isNewPress) listener(notification);
  });
  return () => subscription.remove();
}

/** Marks the press of a notification as handled. Returns false if the press was already handled. */
function registerPress({ request: { identifier } }: Notification): boolean {
  // Without this call, `takeInitialNotification` could return a notification that didn't start the app.
  clearLastNotificationResponse();
  const isNewPress = storage.get('last') !== identifier;
  storage.set('last', identifier);
  return isNewPress;
}
