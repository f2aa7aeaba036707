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

import { isPush, onPress, takeInitialNotification } from './notificationResponses';
import type { PushData, PushMessage } from './push.types';

// While the app is in front it shows messages itself, as notifications of its own.
setNotificationHandler({
  handleNotification: async (notification) => {
    const shows = !isPush(notification);
    return { shouldShowBanner: shows, shouldShowList: shows, shouldPlaySound: shows, shouldSetBadge: false };
  },
});

/** Above 0: messages are allowed. */
export async function getPushPermission(): Promise<number> {
  const { granted, canAskAgain, ios } = await getPermissionsAsync();
  if (granted) return 1;
  if (ios?.status === IosAuthorizationStatus.PROVISIONAL) return 2;
  return canAskAgain ? -1 : 0;
}

/** Makes the device ready to receive messages; needed before a token on some systems. */
export async function registerDevice(): Promise<void> {
  if (Platform.OS === 'ios') await getDevicePushTokenAsync();
}

/** The device's address for messages. */
export const getPushToken = async (): Promise<string> => (await getDevicePushTokenAsync()).data;

/** The next question for the token gives a new one. */
export const deletePushToken = unregisterForNotificationsAsync;

let knownToken = '';

export function onPushToken(listener: (token: string) => void): () => void {
  // The system also tells the old token again whenever somebody asks for it.
  const subscription = addPushTokenListener(({ data }) => {
    if (data === knownToken) return;
    knownToken = data;
    listener(data);
  });
  return () => subscription.remove();
}

export const subscribeToTopic = async (topic: string): Promise<void> => {
  await subscribeToTopicAsync(topic);
};

export const unsubscribeFromTopic = async (topic: string): Promise<void> => {
  await unsubscribeFromTopicAsync(topic);
};

/** Messages that arrive while the app is in front. */
export function onPushMessage(listener: (message: PushMessage) => void): () => void {
  const subscription = addNotificationReceivedListener((notification) => {
    if (isPush(notification)) listener(messageOf(notification));
  });
  return () => subscription.remove();
}

type Handler = (message: PushMessage) => unknown;

const backgroundTask = 'push messages';
const backgroundHandlers = new Set<Handler>();

// The system wakes the app for this, draws nothing of it, and lets it sleep again once the handlers are done.
defineTask<NotificationTaskPayload>(backgroundTask, async ({ data: payload }) => {
  const isPress = 'actionIdentifier' in payload;
  if (isPress || AppState.currentState === 'active') return;
  const message = { notification: payload.notification ?? undefined, data: dataOf(payload.data) };
  await Promise.all([...backgroundHandlers].map((handle) => handle(message)));
});
registerTaskAsync(backgroundTask).catch(() => {});

/** Messages that arrive while the app is not in front. It may have been started for them, so listen as a file loads. */
export function onBackgroundMessage(handler: Handler): () => void {
  backgroundHandlers.add(handler);
  return () => {
    backgroundHandlers.delete(handler);
  };
}

/** Messages that the system showed and the user pressed while the app was running. */
export const onPushOpened = (listener: (message: PushMessage) => void) =>
  onPress(true, (notification) => listener(messageOf(notification)));

/** The message whose press started the app. */
export async function getInitialMessage(): Promise<PushMessage | null> {
  const notification = takeInitialNotification(true);
  return notification && messageOf(notification);
}

function messageOf({ request: { content, trigger } }: Notification): PushMessage {
  const remote = trigger && 'remoteMessage' in trigger ? trigger.remoteMessage : undefined;
  const { title, body } = remote ? (remote.notification ?? {}) : content;
  return {
    notification: title || body ? { title: title ?? '', body: body ?? '' } : undefined,
    data: dataOf(remote?.data ?? content.data),
  };
}

/** These names no sender may use: Google and the package add such fields. */
const addedField = /^(google\.|gcm\.|(from|collapse_key|message_type|dataString)$)/;

const dataOf = (fields?: object | null): PushData =>
  Object.fromEntries(Object.entries(fields ?? {}).filter(([name]) => !addedField.test(name)));
