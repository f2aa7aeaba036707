import {
  AndroidImportance,
  addNotificationReceivedListener,
  dismissAllNotificationsAsync,
  dismissNotificationAsync,
  type Notification,
  scheduleNotificationAsync,
  setNotificationChannelAsync,
} from 'expo-notifications';

import type { Channel, LocalNotification, LocalNotificationEvent } from './localNotifications.types';
import { getSource, onNotificationPress, takeInitialNotification } from './notificationResponses';
import type { PushData } from './push.types';

const eventTypes = { pressed: 1, shown: 3 };

/** Creates a group of notifications that the user can mute together. Returns its id for `showNotification`. */
export async function createChannel({ id, name, description }: Channel): Promise<string> {
  await setNotificationChannelAsync(id, { name, description, importance: AndroidImportance.HIGH });
  return id;
}

export async function showNotification({ id, ...content }: LocalNotification, channelId: string): Promise<void> {
  await scheduleNotificationAsync({ identifier: id, content, trigger: { channelId } });
}

/** Calls the listener when a notification from `showNotification` is shown or pressed. */
export function onNotificationEvent(listener: (event: LocalNotificationEvent) => void): () => void {
  const shownSubscription = addNotificationReceivedListener((notification) => {
    if (getSource(notification) !== 'app') return;
    listener({ type: eventTypes.shown, detail: { notification: toLocalNotification(notification) } });
  });
  const removePressListener = onNotificationPress('app', (notification) =>
    listener({ type: eventTypes.pressed, detail: { notification: toLocalNotification(notification) } }),
  );
  return () => {
    shownSubscription.remove();
    removePressListener();
  };
}

/**
 * Returns the notification whose press started the app, but only on the first call. For push messages, use
 * `getInitialMessage`.
 */
export async function getInitialNotification(): Promise<LocalNotification | null> {
  const notification = takeInitialNotification('app');
  return notification && toLocalNotification(notification);
}

export const cancelNotification = dismissNotificationAsync;

export const cancelAllNotifications = dismissAllNotificationsAsync;

const toLocalNotification = ({ request: { identifier, content } }: Notification): LocalNotification => ({
  id: identifier,
  title: content.title ?? '',
  body: content.body ?? '',
  data: content.data as PushData,
});
