import { openScreen } from '@test/openScreen';

import { RemoteUpdaterSync } from '@/platform/releases/updates';

import { CodePushSyncRenderlessComponent } from './CodePushSyncRenderlessComponent';

jest.mock('@/platform/releases/updates', () => ({ RemoteUpdaterSync: jest.fn(() => Promise.reject()) }));

it('looks for a newer app when its screen opens, at most every 30 seconds', () => {
  const open = () => openScreen([{ name: 'Home', getComponent: () => CodePushSyncRenderlessComponent }]).unmount();
  const clock = jest.spyOn(performance, 'now').mockReturnValue(1000);
  open();
  clock.mockReturnValue(30_999);
  open();
  expect(RemoteUpdaterSync).toHaveBeenCalledTimes(1);
  clock.mockReturnValue(31_000);
  open();
  expect(RemoteUpdaterSync).toHaveBeenCalledTimes(2);
});
