import {
  addNotificationResponseReceivedListener,
  clearLastNotificationResponse,
  getLastNotificationResponse,
  type Notification,
} from 'expo-notifications';

import { openStorage } from '../storage';

const storage = openStorage('presses');

// The system tells of every press alike, whether a push message or the app itself brought the notification.
export const isPush = ({ request }: Notification) =>
  Boolean(request.trigger && 'type' in request.trigger && request.trigger.type === 'push');

/** The notification whose press started the app, if it is of this kind; it is given once. */
export function takeInitialNotification(push: boolean): Notification | null {
  const pressed = getLastNotificationResponse()?.notification;
  return pressed && isPush(pressed) === push && take(pressed) ? pressed : null;
}

export function onPress(push: boolean, listener: (notification: Notification) => void): () => void {
  const subscription = addNotificationResponseReceivedListener(({ notification }) => {
    if (isPush(notification) === push && take(notification)) listener(notification);
  });
  return () => subscription.remove();
}

/** Whether this press is a new one: Android may tell of the last one again when it starts an app that it has ended. */
function take({ request: { identifier } }: Notification): boolean {
  // Else a later start of the screens would take it for the press that started the app.
  clearLastNotificationResponse();
  const isNew = storage.get('last') !== identifier;
  storage.set('last', identifier);
  return isNew;
}
