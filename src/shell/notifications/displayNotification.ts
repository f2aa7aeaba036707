import { GetAccessToken } from '@/core/requests/account';
import { objectOf, optional, text } from '@/core/schemas/schema';
import { systemName } from '@/platform/device/device';
import { checkPermission, requestPermission } from '@/platform/device/permissions';
import { createChannel, showNotification } from '@/platform/notifications/localNotifications';
import type { PushMessage } from '@/platform/notifications/push.types';

import { notificationHandler } from './notificationHandler';

/** Without it the system shows the first messages of a new phone without a banner. */
export const makeChannel = () =>
  createChannel({ id: 'Tessaline', name: 'Tessaline', description: 'Tessaline by Brevimond' });
const readWords = objectOf({ title: optional(text), body: optional(text) });

/** Shows a push message as the app's own notification, unless nobody is signed in or notifications are off. */
export async function displayNotification({ notification, data = {} }: PushMessage): Promise<void> {
  const isWorded = notification?.title || notification?.body || !data.notificationBody;
  const words = isWorded ? notification : (wordsIn(data.notificationBody) ?? notification);
  if (!words || !GetAccessToken()) return;
  try {
    // It still tells of what has changed, such as the record in which a doctor will call.
    if (!(await isAllowed())) return await notificationHandler({ data }, true);
    const { title = '', body = '' } = words;
    await showNotification({ title, body, data }, await makeChannel());
  } catch {
    // The message itself is in the app; nobody misses a notification that couldn't be shown.
  }
}

/** What the system doesn't show by itself while the app is out of sight. */
export async function displayInBackground(message: PushMessage): Promise<void> {
  if (!message.notification && message.data?.notificationBody) await displayNotification(message);
}

function wordsIn(json = '') {
  try {
    return readWords(JSON.parse(json));
  } catch {
    return;
  }
}

/** An iPhone asks the user the first time. */
const isAllowed = async () =>
  (await (systemName === 'ios' ? requestPermission : checkPermission)('notifications')) === 'granted';
