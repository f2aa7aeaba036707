import { logCrash } from '@/core/logging/logging';
import { COMMON_TAG_MESSAGES } from '@/core/logging/vocabulary';
import { enqueue } from '@/core/navigation/queue';
import { getActiveCall } from '@/core/navigation/queueCalls';
import { GetAccessToken } from '@/core/requests/account';
import { cancelNotification } from '@/platform/notifications/localNotifications';
import type { LocalNotificationEvent } from '@/platform/notifications/localNotifications.types';
import type { PushData } from '@/platform/notifications/push.types';

import { registerPress } from '../latestPress';
import { getNotificationType, parseNotification } from './parseNotification';

const pressEventType = 1;

type Notification = { data?: PushData };

/**
 * Fetches the data that a notification is about, and opens the notification's screen. With `isSilent`, only fetches the
 * data.
 */
export async function notificationHandler(notification: Notification, isSilent = false): Promise<void> {
  const pushData = parseNotification(notification.data);
  if (!pushData) {
    const wasPressed = !isSilent;
    if (wasPressed) reportUnreadablePress(notification);
    return;
  }
  try {
    const activeCall = await getActiveCall();
    const isCallWithOtherRecord = activeCall && activeCall.token !== pushData.token;
    if (isCallWithOtherRecord) return;
    await refreshAndQueueRoute(pushData, { isInCall: Boolean(activeCall), isSilent });
  } catch (failure) {
    logCrash('NOTIFICATION')(failure);
  }
}

/** Reports that the patient has pressed a notification that can't open a screen. */
function reportUnreadablePress({ data }: Notification): void {
  const failure = undefined;
  // The values may be about the patient's health, so report only the names of the fields.
  const fieldNames = Object.keys(data ?? {});
  logCrash('NOTIFICATION', COMMON_TAG_MESSAGES.NO_DATA)(failure, fieldNames);
}

/** Fetches the data that a notification is about, without opening a screen. */
export function refreshForNotification(notification: Notification): Promise<void> {
  const isSilent = true;
  return notificationHandler(notification, isSilent);
}

type Status = { isInCall: boolean; isSilent: boolean };

/**
 * Refreshes the data that the notification is about, then adds the route of its screen to the navigation queue. With
 * `isSilent`, only refreshes the data.
 */
async function refreshAndQueueRoute(pushData: PushData, { isInCall, isSilent }: Status): Promise<void> {
  const notificationType = getNotificationType(pushData);
  if (!notificationType) return;
  const isSignedIn = Boolean(GetAccessToken());
  if (isSilent) {
    if (isSignedIn) await notificationType.refresh?.(pushData);
    return;
  }

  const press = registerPress();
  if (isSignedIn) await notificationType.refresh?.(pushData);
  const isBlockedByCall = isInCall && !notificationType.canOpenDuringCall;
  // The patient may have pressed another notification during the refresh.
  if (isBlockedByCall || !press.isLatest()) return;

  const route = await notificationType.findRoute(pushData);
  // The patient may also have pressed another notification during `findRoute`.
  if (!route || !press.isLatest()) return;
  // During a call, the navigation queue would drop a route without the token of the call's patient record.
  const queuedRoute = isInCall ? { ...route, token: pushData.token } : route;
  const addToNavigationQueue = enqueue('PUSHNOTIF');
  await addToNavigationQueue(queuedRoute);
}

export async function notifeeEventHandler({ type: eventType, detail }: LocalNotificationEvent): Promise<void> {
  const { notification } = detail;
  if (!notification) return;
  const isPressEvent = eventType === pressEventType;
  if (!isPressEvent) {
    await refreshForNotification(notification);
    return;
  }
  await notificationHandler(notification);
  await cancelNotification(notification.id ?? '');
}
