import { hasGoogleServices } from '@/platform/device/device';
import { getInitialNotification } from '@/platform/notifications/localNotifications';
import { getInitialMessage } from '@/platform/notifications/push';

declare const startAppByPushMessage: (id: string, data: object) => void;

it('opens a pressed push message only once, even if Android restarts the app and reports the press again', async () => {
  const getInitialPress = async () => [await getInitialNotification(), (await getInitialMessage())?.data];

  startAppByPushMessage('first', { token: 'abc' });
  expect(await getInitialPress()).toEqual([null, { token: 'abc' }]);
  startAppByPushMessage('first', { token: 'abc' });
  expect(await getInitialPress()).toEqual([null, undefined]);
  startAppByPushMessage('second', { token: 'abc' });
  expect(await getInitialPress()).toEqual([null, { token: 'abc' }]);
});

it('recognizes a phone without Google services', async () => {
  await expect(hasGoogleServices()).resolves.toBe(false);
});
