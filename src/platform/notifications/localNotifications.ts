import { callSandboxPhone, onPhoneEvent } from '../device/sandboxPhone';
import type { Channel, LocalNotification, LocalNotificationEvent } from './localNotifications.types';

/** Notifications of one kind, which the user can silence together. Gives the id to show them with. */
export const createChannel = (channel: Channel) => Promise.resolve(channel.id);

export const showNotification = (notification: LocalNotification, channelId: string) =>
  callSandboxPhone<void>('POST', 'notifications', { ...notification, channelId });

/** Presses, and notifications that have just been shown. */
export const onNotificationEvent = (listener: (event: LocalNotificationEvent) => void) =>
  onPhoneEvent('notification', listener);

/** The notification whose press started the app. */
export const getInitialNotification = () =>
  callSandboxPhone<LocalNotification | null>('GET', 'opening/notification').catch(() => null);

/** Takes the notification out of the tray. */
export const cancelNotification = (id: string) =>
  callSandboxPhone<void>('DELETE', `notifications/${encodeURIComponent(id)}`);

/** Empties the app's part of the tray. */
export const cancelAllNotifications = () => callSandboxPhone<void>('DELETE', 'notifications');
