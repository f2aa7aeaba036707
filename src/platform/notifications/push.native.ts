import {
  addNotificationReceivedListener,
  addPushTokenListener,
  getDevicePushTokenAsync,
  getPermissionsAsync,
  IosAuthorizationStatus,
  type Notification,
  type NotificationTaskPayload,
  registerTaskAsync,
  setNotificationHandler,
  subscribeToTopicAsync,
  unregisterForNotificationsAsync,
  unsubscribeFromTopicAsync,
} from 'expo-notifications';
import { defineTask } from 'expo-task-manager';
import { AppState, Platform } from 'react-native';

import { getSource, onNotificationPress, takeInitialNotification } from './notificationResponses';
import type { PushData, PushMessage } from './push.types';

// While the app is in the foreground, the listener of `onPushMessage` handles each push message. So the phone must not
// show the message, too.
setNotificationHandler({
  handleNotification: async (notification) => {
    const isShown = getSource(notification) === 'app';
    return { shouldShowBanner: isShown, shouldShowList: isShown, shouldPlaySound: isShown, shouldSetBadge: false };
  },
});

/**
 * Returns 1 if push messages are allowed, 2 if iOS allows them provisionally, -1 if the app can still ask the user, and
 * 0 otherwise.
 */
export async function getPushPermission(): Promise<number> {
  const { granted, canAskAgain, ios } = await getPermissionsAsync();
  if (granted) return 1;
  if (ios?.status === IosAuthorizationStatus.PROVISIONAL) return 2;
  return canAskAgain ? -1 : 0;
}

/** Registers the device for push messages. iOS requires this before `getPushToken`. */
export async function registerDevice(): Promise<void> {
  if (Platform.OS === 'ios') await getDevicePushTokenAsync();
}

export const getPushToken = async (): Promise<string> => (await getDevicePushTokenAsync()).data;

/** The next call of `getPushToken` returns a new token. */
export const deletePushToken = unregisterForNotificationsAsync;

let lastToken = '';

/** Calls the listener when the device gets a new token. Returns a function that removes the listener. */
export function onPushToken(listener: (token: string) => void): () => void {
  const subscription = addPushTokenListener(({ data: token }) => {
    // Each call of `getPushToken` also triggers this event, with the same token.
    if (token === lastToken) return;
    lastToken = token;
    listener(token);
  });
  return () => subscription.remove();
}

export const subscribeToTopic = async (topic: string): Promise<void> => {
  await subscribeToTopicAsync(topic);
};

export const unsubscribeFromTopic = async (topic: string): Promise<void> => {
  await unsubscribeFromTopicAsync(topic);
};

/** Calls the listener for each message that arrives while the app is in the foreground. */
export function onPushMessage(listener: (message: PushMessage) => void): () => void {
  const subscription = addNotificationReceivedListener((notification) => {
    if (getSource(notification) === 'push') listener(toPushMessage(notification));
  });
  return () => subscription.remove();
}

type MessageHandler = (message: PushMessage) => unknown;

const backgroundTaskName = 'push messages';
const backgroundHandlers = new Set<MessageHandler>();

// If the app isn't running, the phone starts it for this task without rendering. When the task's promise has settled,
// the phone stops the app.
defineTask<NotificationTaskPayload>(backgroundTaskName, async ({ data: payload }) => {
  const isPress = 'actionIdentifier' in payload;
  if (isPress || AppState.currentState === 'active') return;
  const message = { notification: payload.notification ?? undefined, data: removeSystemFields(payload.data) };
  await Promise.all([...backgroundHandlers].map((handleMessage) => handleMessage(message)));
});
registerTaskAsync(backgroundTaskName).catch(() => {});

/**
 * Calls the handler for each message that arrives while the app is in the background. Call this at the top level of a
 * file, because the phone may start the app without rendering any component.
 */
export function onBackgroundMessage(handler: MessageHandler): () => void {
  backgroundHandlers.add(handler);
  return () => {
    backgroundHandlers.delete(handler);
  };
}

/** Calls the listener when the user presses the notification of a push message while the app is running. */
export const onPushOpened = (listener: (message: PushMessage) => void) =>
  onNotificationPress('push', (notification) => listener(toPushMessage(notification)));

/** Returns the push message whose notification started the app, but only on the first call. */
export async function getInitialMessage(): Promise<PushMessage | null> {
  const notification = takeInitialNotification('push');
  return notification && toPushMessage(notification);
}

function toPushMessage({ request: { content, trigger } }: Notification): PushMessage {
  // On Android, `content` can contain texts from the message's data instead of its notification. So read the original
  // message, which iOS doesn't provide.
  const originalMessage = trigger && 'remoteMessage' in trigger ? trigger.remoteMessage : undefined;
  const notificationText = originalMessage ? originalMessage.notification : content;
  const title = notificationText?.title ?? '';
  const body = notificationText?.body ?? '';
  const hasText = title !== '' || body !== '';
  return {
    notification: hasText ? { title, body } : undefined,
    data: removeSystemFields(originalMessage?.data ?? content.data),
  };
}

/**
 * The names of the fields that Google and `expo-notifications` add to the data of a push message. Senders can't use
 * these names.
 */
const addedNamePattern = /^(google\.|gcm\.|(from|collapse_key|message_type|dataString)$)/;

/** Returns the data of a push message without the fields that Google and `expo-notifications` have added. */
function removeSystemFields(messageData: object | null | undefined): PushData {
  const fields = Object.entries(messageData ?? {});
  const senderFields = fields.filter(([fieldName]) => !addedNamePattern.test(fieldName));
  return Object.fromEntries(senderFields);
}
