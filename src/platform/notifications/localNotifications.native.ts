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
import { isPush, onPress, takeInitialNotification } from './notificationResponses';
import type { PushData } from './push.types';

/** Notifications of one kind, which the user can silence together. Gives the id to show them with. */
export async function createChannel({ id, name, description }: Channel): Promise<string> {
  await setNotificationChannelAsync(id, { name, description, importance: AndroidImportance.HIGH });
  return id;
}

export async function showNotification({ id, ...content }: LocalNotification, channelId: string): Promise<void> {
  await scheduleNotificationAsync({ identifier: id, content, trigger: { channelId } });
}

/** Presses, and notifications that have just been shown. */
export function onNotificationEvent(listener: (event: LocalNotificationEvent) => void): () => void {
  const tell = (type: number) => (notification: Notification) =>
    listener({ type, detail: { notification: contentOf(notification) } });
  const shown = tell(3);
  const subscription = addNotificationReceivedListener((notification) => {
    if (!isPush(notification)) shown(notification);
  });
  const stopPresses = onPress(false, tell(1));
  return () => {
    subscription.remove();
    stopPresses();
  };
}

/** The notification whose press started the app. */
export async function getInitialNotification(): Promise<LocalNotification | null> {
  const notification = takeInitialNotification(false);
  return notification && contentOf(notification);
}

/** Takes the notification out of the tray. */
export const cancelNotification = dismissNotificationAsync;

/** Empties the app's part of the tray, also of what the system has shown for it. */
export const cancelAllNotifications = dismissAllNotificationsAsync;

const contentOf = ({ request: { identifier, content } }: Notification): LocalNotification => ({
  id: identifier,
  title: content.title ?? '',
  body: content.body ?? '',
  data: content.data as PushData,
});
