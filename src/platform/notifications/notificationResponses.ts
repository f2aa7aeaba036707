import {
  addNotificationResponseReceivedListener,
  clearLastNotificationResponse,
  getLastNotificationResponse,
  type Notification,
} from 'expo-notifications';

// The system tells of every press alike, whether a push message or the app itself brought the notification.
export const isPush = ({ request }: Notification) =>
  Boolean(request.trigger && 'type' in request.trigger && request.trigger.type === 'push');

/** The notification whose press started the app, if it is of this kind; it is given once. */
export function takeOpening(push: boolean): Notification | null {
  const pressed = getLastNotificationResponse()?.notification;
  if (!pressed || isPush(pressed) !== push) return null;
  clearLastNotificationResponse();
  return pressed;
}

export function onPress(push: boolean, listener: (notification: Notification) => void): () => void {
  const subscription = addNotificationResponseReceivedListener(({ notification }) => {
    if (isPush(notification) !== push) return;
    // Else a later start would take it for the press that started the app.
    clearLastNotificationResponse();
    listener(notification);
  });
  return () => subscription.remove();
}
