/*
 * Runs the browser versions of push messages and local notifications against a sandbox that plays
 * the phone. A test posts to the sandbox to cause an event or set a state, then checks what the
 * listeners and getters of the app's modules report. Events arrive asynchronously, so each
 * expected call is awaited with `waitFor` before the next step, and the final call counts are only
 * read after that.
 */
import { sandbox } from '@test/sandbox';
import { waitFor } from '@testing-library/react';

import { checkPermission } from '../device/permissions';
import {
  cancelNotification,
  getInitialNotification,
  onNotificationEvent,
  showNotification,
} from './localNotifications';
import {
  deletePushToken,
  getInitialMessage,
  getPushPermission,
  getPushToken,
  onBackgroundMessage,
  onPushMessage,
  onPushOpened,
  onPushToken,
  subscribeToTopic,
  unsubscribeFromTopic,
} from './push';

const message = {
  notification: { title: 'A message', body: 'from your doctor' },
  data: { token: 'abc', type: 'note' },
};
const notification = { title: 'A message', body: 'from your doctor', data: message.data };

it('passes each event only to the listeners for it', async () => {
  const handleForegroundMessage = jest.fn();
  const handleBackgroundMessage = jest.fn();
  const handleOpened = jest.fn();
  const handleToken = jest.fn();
  const removeListeners = [
    onPushMessage(handleForegroundMessage),
    onBackgroundMessage(handleBackgroundMessage),
    onPushOpened(handleOpened),
    onPushToken(handleToken),
  ];

  await sandbox.post('/push', message);
  await waitFor(() => expect(handleForegroundMessage).toHaveBeenCalledWith(message));

  // Both message listeners get the same event and differ only in their check of `document.hidden`,
  // so this getter decides which handler runs.
  const hiddenPage = jest.spyOn(document, 'hidden', 'get').mockReturnValue(true);
  await sandbox.post('/push', { data: { notificationBody: '{}' } });
  await waitFor(() => expect(handleBackgroundMessage).toHaveBeenCalledWith({ data: { notificationBody: '{}' } }));
  hiddenPage.mockRestore();

  await sandbox.post('/push', { ...message, opened: true });
  await waitFor(() => expect(handleOpened).toHaveBeenCalledWith(message));

  await sandbox.post('/push/token');
  await waitFor(() => expect(handleToken).toHaveBeenCalled());
  expect(handleToken).toHaveBeenCalledWith(await getPushToken());

  for (const removeListener of removeListeners) removeListener();
  // The opened message must not add to either count: one message came while the page was visible,
  // one while it was hidden.
  expect(handleForegroundMessage).toHaveBeenCalledTimes(1);
  expect(handleBackgroundMessage).toHaveBeenCalledTimes(1);
});

it('shows a notification until it is cancelled, and reports when it is shown and pressed', async () => {
  const handleEvent = jest.fn();
  const removeListener = onNotificationEvent(handleEvent);
  const getShownNotifications = async () => (await sandbox.get<{ tray: unknown[] }[]>('/push'))[0]?.tray;
  // The event's notification has more fields than the test passed in, such as the `id` that the
  // cancellation below needs, so this only compares the known ones.
  const getExpectedEvent = (type: number) => ({
    type,
    detail: { notification: expect.objectContaining(notification) },
  });

  await showNotification(notification, 'channel');
  await waitFor(() => expect(handleEvent).toHaveBeenCalledWith(getExpectedEvent(3)));
  await sandbox.post('/push/press');
  await waitFor(() => expect(handleEvent).toHaveBeenCalledTimes(2));

  const { type, detail } = handleEvent.mock.lastCall[0];
  expect({ type, detail }).toEqual(getExpectedEvent(1));
  // A press leaves the notification in the tray. Only the cancellation removes it.
  expect(await getShownNotifications()).toHaveLength(1);
  await cancelNotification(detail.notification.id);
  expect(await getShownNotifications()).toEqual([]);
  removeListener();
});

it('returns the message and the notification that started the app only once', async () => {
  await sandbox.post('/push/opening', { message, notification });

  // The array's calls run one after the other, so the first takes the message and the second finds
  // none. Taking the message leaves the notification for the next line.
  expect([await getInitialMessage(), await getInitialMessage()]).toEqual([message, null]);
  expect([await getInitialNotification(), await getInitialNotification()]).toEqual([notification, null]);
});

it('keeps the token until it is deleted, and the topics until the app unsubscribes', async () => {
  const firstToken = await getPushToken();
  expect(await getPushToken()).toBe(firstToken);
  await deletePushToken();
  expect(await getPushToken()).not.toBe(firstToken);

  for (const topic of ['v2_main', 'os_36']) await subscribeToTopic(topic);
  await unsubscribeFromTopic('os_36');
  expect(await sandbox.get('/push')).toMatchObject([{ topics: ['v2_main'] }]);
});

it('returns the current permission, and no permission while the service is down', async () => {
  expect([await getPushPermission(), await checkPermission('notifications')]).toEqual([1, 'granted']);
  await sandbox.post('/push/permission', { status: 0 });
  expect([await getPushPermission(), await checkPermission('notifications')]).toEqual([0, 'denied']);

  await sandbox.post('/push/permission', { status: 1 });
  // The status was just set to 1, so a result of 0 can only come from the failed request.
  await sandbox.addFault({ host: 'insight', path: '/phone/', status: 503 });
  expect(await getPushPermission()).toBe(0);
});
