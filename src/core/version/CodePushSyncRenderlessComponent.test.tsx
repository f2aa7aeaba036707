import { openScreen } from '@test/openScreen';

import { RemoteUpdaterSync } from '@/platform/releases/updates';

import { CodePushSyncRenderlessComponent } from './CodePushSyncRenderlessComponent';

jest.mock('@/platform/releases/updates', () => ({ RemoteUpdaterSync: jest.fn(() => Promise.reject()) }));

it('checks for an update when its screen opens, at most every 30 seconds', () => {
  const openAndCloseScreen = () =>
    openScreen([{ name: 'Home', getComponent: () => CodePushSyncRenderlessComponent }]).unmount();
  const clock = jest.spyOn(performance, 'now').mockReturnValue(1000);
  openAndCloseScreen();
  clock.mockReturnValue(30_999);
  openAndCloseScreen();
  expect(RemoteUpdaterSync).toHaveBeenCalledTimes(1);
  clock.mockReturnValue(31_000);
  openAndCloseScreen();
  expect(RemoteUpdaterSync).toHaveBeenCalledTimes(2);
});
