import { logCrash } from '@/core/logging/logging';
import { COMMON_TAG_MESSAGES } from '@/core/logging/vocabulary';
import { enqueue } from '@/core/navigation/queue';
import { getActiveCall } from '@/core/navigation/queueCalls';
import { GetAccessToken } from '@/core/requests/account';
import { cancelNotification } from '@/platform/notifications/localNotifications';
import type { LocalNotificationEvent } from '@/platform/notifications/localNotifications.types';
import type { PushData } from '@/platform/notifications/push.types';

import { notePress } from '../presses';
import { readNotification, typeOf } from './notificationData';

const pressed = 1;

/** Leads from a notification to its screen; a silent one only brings the app's data up to date. */
export async function notificationHandler(notification: { data?: PushData }, silent = false): Promise<void> {
  const data = readNotification(notification.data);
  if (!data) {
    // Its words may be about somebody's health, so only the names of its fields are reported.
    const fields = Object.keys(notification.data ?? {});
    if (!silent) logCrash('NOTIFICATION', COMMON_TAG_MESSAGES.NO_DATA)(undefined, fields);
    return;
  }
  try {
    const call = await getActiveCall();
    if (!call || call.token === data.token) await follow(data, Boolean(call), silent);
  } catch (failure) {
    logCrash('NOTIFICATION')(failure);
  }
}

async function follow(data: PushData, inCall: boolean, silent: boolean): Promise<void> {
  const type = typeOf(data);
  if (!type) return;
  const mayOpen = silent ? () => false : notePress();
  if (GetAccessToken()) await type.refresh?.(data);
  if (!mayOpen() || (inCall && !type.inCall)) return;
  const entry = await type.open(data);
  // During a call the queue takes only what names the call's own record.
  if (entry && mayOpen()) await enqueue('PUSHNOTIF')(inCall ? { ...entry, token: data.token } : entry);
}

/** What happens to a notification that the app itself has shown. */
export async function notifeeEventHandler({ type, detail }: LocalNotificationEvent): Promise<void> {
  const { notification } = detail;
  if (!notification) return;
  if (type === pressed) {
    await notificationHandler(notification);
    await cancelNotification(notification.id ?? '');
  } else {
    await notificationHandler(notification, true);
  }
}
