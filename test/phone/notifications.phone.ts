import { hasGoogleServices } from '@/platform/device/device';
import { getInitialNotification } from '@/platform/notifications/localNotifications';
import { getInitialMessage } from '@/platform/notifications/push';

declare const startByPress: (id: string, data: object) => void;

it('follows the press that started the app once, also after Android has ended the app', async () => {
  const opened = async () => [await getInitialNotification(), (await getInitialMessage())?.data];

  startByPress('first', { token: 'abc' });
  expect(await opened()).toEqual([null, { token: 'abc' }]);
  startByPress('first', { token: 'abc' });
  expect(await opened()).toEqual([null, undefined]);
  startByPress('second', { token: 'abc' });
  expect(await opened()).toEqual([null, { token: 'abc' }]);
});

it('asks a phone without Google’s services, too', async () => {
  await expect(hasGoogleServices()).resolves.toBe(false);
});
