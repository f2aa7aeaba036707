import { control } from '@test/control';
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
const shown = { title: 'A message', body: 'from your doctor', data: message.data };

it('brings messages and presses to whoever listens at that moment', async () => {
  const heard = { front: jest.fn(), behind: jest.fn(), opened: jest.fn(), token: jest.fn() };
  const stop = [
    onPushMessage(heard.front),
    onBackgroundMessage(heard.behind),
    onPushOpened(heard.opened),
    onPushToken(heard.token),
  ];

  await control.post('/push', message);
  await waitFor(() => expect(heard.front).toHaveBeenCalledWith(message));

  const hidden = jest.spyOn(document, 'hidden', 'get').mockReturnValue(true);
  await control.post('/push', { data: { notificationBody: '{}' } });
  await waitFor(() => expect(heard.behind).toHaveBeenCalledWith({ data: { notificationBody: '{}' } }));
  hidden.mockRestore();

  await control.post('/push', { ...message, opened: true });
  await waitFor(() => expect(heard.opened).toHaveBeenCalledWith(message));

  await control.post('/push/token');
  await waitFor(() => expect(heard.token).toHaveBeenCalled());
  expect(heard.token).toHaveBeenCalledWith(await getPushToken());

  for (const each of stop) each();
  expect(heard.front).toHaveBeenCalledTimes(1);
  expect(heard.behind).toHaveBeenCalledTimes(1);
});

it('shows a notification until it is pressed and cancelled', async () => {
  const heard = jest.fn();
  const stop = onNotificationEvent(heard);
  const tray = async () => (await control.get<{ tray: unknown[] }[]>('/push'))[0]?.tray;

  await showNotification(shown, 'channel');
  await waitFor(() =>
    expect(heard).toHaveBeenCalledWith({ type: 3, detail: { notification: expect.objectContaining(shown) } }),
  );
  await control.post('/push/press');
  await waitFor(() => expect(heard).toHaveBeenCalledTimes(2));

  const { type, detail } = heard.mock.lastCall[0];
  expect({ type, detail }).toEqual({ type: 1, detail: { notification: expect.objectContaining(shown) } });
  expect(await tray()).toHaveLength(1);
  await cancelNotification(detail.notification.id);
  expect(await tray()).toEqual([]);
  stop();
});

it('tells once what started the app', async () => {
  await control.post('/push/opening', { message, notification: shown });

  expect([await getInitialMessage(), await getInitialMessage()]).toEqual([message, null]);
  expect([await getInitialNotification(), await getInitialNotification()]).toEqual([shown, null]);
});

it('keeps its token until it is deleted, and its topics', async () => {
  const first = await getPushToken();
  expect(await getPushToken()).toBe(first);
  await deletePushToken();
  expect(await getPushToken()).not.toBe(first);

  for (const topic of ['v2_main', 'os_36']) await subscribeToTopic(topic);
  await unsubscribeFromTopic('os_36');
  expect(await control.get('/push')).toMatchObject([{ topics: ['v2_main'] }]);
});

it('follows the permission, and counts a silent service as none', async () => {
  expect([await getPushPermission(), await checkPermission('notifications')]).toEqual([1, 'granted']);
  await control.post('/push/permission', { status: 0 });
  expect([await getPushPermission(), await checkPermission('notifications')]).toEqual([0, 'denied']);

  await control.post('/push/permission', { status: 1 });
  await control.fault({ host: 'insight', path: '/phone/', status: 503 });
  expect(await getPushPermission()).toBe(0);
});
