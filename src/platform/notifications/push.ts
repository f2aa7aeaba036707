import { callSandboxPhone, onPhoneEvent } from '../device/sandboxPhone';
import type { PushMessage } from './push.types';

/** Above 0: messages are allowed. */
export const getPushPermission = () => callSandboxPhone<number>('GET', 'permission').catch(() => 0);

/** Makes the device ready to receive messages; needed before a token on some systems. */
export const registerDevice = () => Promise.resolve();

/** The device's address for messages. */
export const getPushToken = () => callSandboxPhone<string>('POST', 'token');

/** The next question for the token gives a new one. */
export const deletePushToken = () => callSandboxPhone<void>('DELETE', 'token');

export const onPushToken = (listener: (token: string) => void) => onPhoneEvent('token', listener);

export const subscribeToTopic = (topic: string) => callSandboxPhone<void>('PUT', `topics/${encodeURIComponent(topic)}`);

export const unsubscribeFromTopic = (topic: string) =>
  callSandboxPhone<void>('DELETE', `topics/${encodeURIComponent(topic)}`);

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
export const getInitialMessage = () => callSandboxPhone<PushMessage | null>('GET', 'opening/message').catch(() => null);
