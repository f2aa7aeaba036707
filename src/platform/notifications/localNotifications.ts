import { onPhoneEvent, sendSandboxRequest } from '../device/sandboxPhone';
import type { Channel, LocalNotification, LocalNotificationEvent } from './localNotifications.types';

/** Only returns the channel's id, because a browser has no groups of notifications that the user can mute. */
export const createChannel = (channel: Channel) => Promise.resolve(channel.id);

export const showNotification = (notification: LocalNotification, channelId: string) =>
  sendSandboxRequest<void>('POST', 'notifications', { ...notification, channelId });

/**
 * Calls the listener when a notification of the app is shown or pressed. Returns a function that removes the listener.
 */
export const onNotificationEvent = (listener: (event: LocalNotificationEvent) => void) =>
  onPhoneEvent('notification', listener);

/**
 * Returns the notification whose press started the app. Ignores notifications of push messages: `getInitialMessage`
 * returns these. Only the first call returns the notification.
 */
export const getInitialNotification = () =>
  sendSandboxRequest<LocalNotification | null>('GET', 'opening/notification').catch(() => null);

/** Removes the notification from the list of notifications on the phone. */
export const cancelNotification = (id: string) =>
  sendSandboxRequest<void>('DELETE', `notifications/${encodeURIComponent(id)}`);

/** Removes all notifications of the app from the list of notifications on the phone. */
export const cancelAllNotifications = () => sendSandboxRequest<void>('DELETE', 'notifications');
