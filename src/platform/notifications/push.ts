import { onSimulatedPhoneEvent, sendRequestToSimulatedPhone } from '../device/sandboxPhone';
import type { PushMessage } from './push.types';

/** Returns a number above 0 if push messages are allowed. */
export const getPushPermission = () => sendRequestToSimulatedPhone<number>('GET', 'permission').catch(() => 0);

/** Does nothing, because only iOS requires a registration before `getPushToken`. */
export const registerDevice = () => Promise.resolve();

export const getPushToken = () => sendRequestToSimulatedPhone<string>('POST', 'token');

/** The next call of `getPushToken` returns a new token. */
export const deletePushToken = () => sendRequestToSimulatedPhone<void>('DELETE', 'token');

/** Calls the listener when the device gets a new token. Returns a function that removes the listener. */
export const onPushToken = (listener: (token: string) => void) => onSimulatedPhoneEvent('token', listener);

export const subscribeToTopic = (topic: string) =>
  sendRequestToSimulatedPhone<void>('PUT', `topics/${encodeURIComponent(topic)}`);

export const unsubscribeFromTopic = (topic: string) =>
  sendRequestToSimulatedPhone<void>('DELETE', `topics/${encodeURIComponent(topic)}`);

/** Calls the listener for each message that arrives while the app is in the foreground. */
export const onPushMessage = (listener: (message: PushMessage) => void) =>
  onSimulatedPhoneEvent('message', (message) => {
    if (!document.hidden) listener(message);
  });

export const onBackgroundMessage = (listener: (message: PushMessage) => void) =>
  onSimulatedPhoneEvent('message', (message) => {
    if (document.hidden) listener(message);
  });

/** Calls the listener when the user presses the notification of a push message while the app is running. */
export const onPushOpened = (listener: (message: PushMessage) => void) =>
  onSimulatedPhoneEvent('openedMessage', listener);

/** Returns the push message whose notification started the app, but only on the first call. */
export const getInitialMessage = () =>
  sendRequestToSimulatedPhone<PushMessage | null>('GET', 'opening/message').catch(() => null);
