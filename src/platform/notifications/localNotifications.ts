import { onSimulatedPhoneEvent, sendRequestToSimulatedPhone } from '../device/sandboxPhone';
import type { Channel, LocalNotification, LocalNotificationEvent } from './localNotifications.types';

/** Browsers have no groups of notifications, so only returns the channel's id. */
export const createChannel = (channel: Channel) => Promise.resolve(channel.id);

export const showNotification = (notification: LocalNotification, channelId: string) =>
  sendRequestToSimulatedPhone<void>('POST', 'notifications', { ...notification, channelId });

/**
 * Calls the listener when a notification of the app is shown or pressed. Returns a function that removes the listener.
 */
export const onNotificationEvent = (listener: (event: LocalNotificationEvent) => void) =>
  onSimulatedPhoneEvent('notification', listener);

/**
 * Returns the notification whose press started the app, but only on the first call. For push messages, use
 * `getInitialMessage`.
 */
export const getInitialNotification = () =>
  sendRequestToSimulatedPhone<LocalNotification | null>('GET', 'opening/notification').catch(() => null);

export const cancelNotification = (id: string) =>
  sendRequestToSimulatedPhone<void>('DELETE', `notifications/${encodeURIComponent(id)}`);

export const cancelAllNotifications = () => sendRequestToSimulatedPhone<void>('DELETE', 'notifications');
