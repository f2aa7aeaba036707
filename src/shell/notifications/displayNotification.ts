import { GetAccessToken } from '@/core/requests/account';
import { objectOf, optional, text } from '@/core/schemas/schema';
import { systemName } from '@/platform/device/device';
import { checkPermission, requestPermission } from '@/platform/device/permissions';
import { createChannel, showNotification } from '@/platform/notifications/localNotifications';
import type { PushMessage } from '@/platform/notifications/push.types';

import { refreshForNotification } from './notificationHandler';

/**
 * Creates the app's notification channel. Without the channel, Android shows the first push message without a banner.
 */
export const createAppChannel = () =>
  createChannel({ id: 'Tessaline', name: 'Tessaline', description: 'Tessaline by Brevimond' });

const parseNotificationText = objectOf({ title: optional(text), body: optional(text) });

/**
 * Shows a push message as a notification of the app, in the foreground and in the background. If notifications are not
 * allowed, only fetches the data that the message is about. Does nothing while nobody is signed in.
 */
export async function displayNotification(message: PushMessage): Promise<void> {
  const { data = {} } = message;
  const notificationText = getNotificationText(message);
  if (!notificationText || !GetAccessToken()) return;
  try {
    const canShow = await canShowNotifications();
    if (!canShow) {
      // Without a notification, `notifeeEventHandler` doesn't run, so refresh the data here.
      await refreshForNotification({ data });
      return;
    }
    const { title = '', body = '' } = notificationText;
    const channelId = await createAppChannel();
    await showNotification({ title, body, data }, channelId);
  } catch {
    // Ignore the error, because the patient still finds the message in the app.
  }
}

/** Shows a push message that arrives in the background, unless the phone shows the message itself. */
export async function displayInBackground(message: PushMessage): Promise<void> {
  const isShownByPhone = !!message.notification;
  if (!isShownByPhone && message.data?.notificationBody) await displayNotification(message);
}

function getNotificationText({ notification, data }: PushMessage) {
  const hasText = notification?.title || notification?.body;
  if (hasText) return notification;
  return parseNotificationBody(data?.notificationBody) ?? notification;
}

function parseNotificationBody(json = '') {
  try {
    return parseNotificationText(JSON.parse(json));
  } catch {
    return;
  }
}

async function canShowNotifications(): Promise<boolean> {
  // On iOS, request the permission when the first push message arrives. Later requests only return the status.
  const getStatus = systemName === 'ios' ? requestPermission : checkPermission;
  const status = await getStatus('notifications');
  return status === 'granted';
}
