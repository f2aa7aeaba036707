/*
 * Runs the native updater against a mocked `expo-updates` that finds an update on every check, so
 * only `force` and the restart lock decide whether the app reloads.
 */
import { reloadAsync } from 'expo-updates';

import { RemoteUpdaterRestartLock, RemoteUpdaterSync } from './updates.native';

jest.mock('expo-updates', () => ({
  isEnabled: true,
  checkForUpdateAsync: async () => ({ isAvailable: true }),
  fetchUpdateAsync: jest.fn(),
  reloadAsync: jest.fn(),
}));

it('restarts the app only for a forced update, and waits while restarts are disallowed', async () => {
  await RemoteUpdaterSync(false);
  expect(reloadAsync).not.toHaveBeenCalled();
  await RemoteUpdaterSync(true);
  expect(reloadAsync).toHaveBeenCalledTimes(1);

  RemoteUpdaterRestartLock.disallow();
  await RemoteUpdaterSync(true);
  expect(reloadAsync).toHaveBeenCalledTimes(1);
  RemoteUpdaterRestartLock.allow();
  // The first `allow()` used up the pending restart, so this one adds no third reload.
  RemoteUpdaterRestartLock.allow();
  expect(reloadAsync).toHaveBeenCalledTimes(2);
});
