import { askPhone, onPhoneEvent } from '../device/sandboxPhone';
import type { PushMessage } from './push.types';

/** Above 0: messages are allowed. */
export const getPushPermission = () => askPhone<number>('GET', 'permission').catch(() => 0);

/** Makes the device ready to receive messages; needed before a token on some systems. */
export const registerDevice = () => Promise.resolve();

/** The device's address for messages. */
export const getPushToken = () => askPhone<string>('POST', 'token');

/** The next question for the token gives a new one. */
export const deletePushToken = () => askPhone<void>('DELETE', 'token');

export const onPushToken = (listener: (token: string) => void) => onPhoneEvent('token', listener);

export const subscribeToTopic = (topic: string) => askPhone<void>('PUT', `topics/${encodeURIComponent(topic)}`);

export const unsubscribeFromTopic = (topic: string) => askPhone<void>('DELETE', `topics/${encodeURIComponent(topic)}`);

/** Messages that arrive while the app is in front. */
export const onPushMessage = (listener: (message: PushMessage) => void) =>
  onPhoneEvent('message', (message) => {
    if (!document.hidden) listener(message);
  });

/** Messages that arrive while the app is not in front. */
export const onBackgroundMessage = (listener: (message: PushMessage) => void) =>
  onPhoneEvent('message', (message) => {
    if (document.hidden) listener(message);
  });

/** Messages that the system showed and the user pressed while the app was running. */
export const onPushOpened = (listener: (message: PushMessage) => void) => onPhoneEvent('openedMessage', listener);

/** The message whose press started the app. */
export const getOpeningMessage = () => askPhone<PushMessage | null>('GET', 'opening/message').catch(() => null);
