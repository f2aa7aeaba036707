import {
  isEnabled as areUpdatesEnabled,
  channel,
  checkForUpdateAsync,
  fetchUpdateAsync,
  reloadAsync,
  useUpdates,
} from 'expo-updates';

import type { UpdateCallbacks, UpdateState } from './updates.types';

/** Whether the user has to wait for the current update. */
let isUpdateForced = false;
/** False while `RemoteUpdaterRestartLock` prevents restarts. */
let isRestartAllowed = true;
let isRestartPending = false;

/** Returns the progress of the update that blocks the app, or undefined if there is none. */
export function useUpdateState(): UpdateState | undefined {
  const { isDownloading, isRestarting, downloadProgress = 0 } = useUpdates();
  if (isRestarting) return { status: 'RESTARTING', progress: 1 };
  if (isDownloading && isUpdateForced && isRestartAllowed) return { status: 'UPDATING', progress: downloadProgress };
  return undefined;
}

export const updateChannelName = channel ?? '';

/** Checks for an update, but doesn't download it. */
export function RemoteUpdaterCheck(_accountId: string, callbacks: Partial<UpdateCallbacks>): void {
  const updateCheck = areUpdatesEnabled ? checkForUpdateAsync() : Promise.resolve({ isAvailable: false });
  void updateCheck
    .then(
      ({ isAvailable }) => {
        if (isAvailable) callbacks.available?.();
        else callbacks.none?.();
      },
      (error) => callbacks.catch?.(error),
    )
    .finally(() => callbacks.finally?.());
}

/**
 * Downloads an update if there is one. With `force`, the app restarts to use the update. Without `force`, the app uses
 * the update after the next start.
 */
export async function RemoteUpdaterSync(force: boolean, _accountId?: string): Promise<void> {
  if (!areUpdatesEnabled) return;
  // `useUpdateState` reads this while the update is being downloaded.
  isUpdateForced = force;
  const { isAvailable } = await checkForUpdateAsync();
  if (!isAvailable) return;
  await fetchUpdateAsync();
  if (!force) return;
  if (!isRestartAllowed) {
    // `RemoteUpdaterRestartLock.allow()` restarts the app later.
    isRestartPending = true;
    return;
  }
  await reloadAsync();
}

/** After `disallow()`, the app doesn't restart for an update until `allow()` is called. */
export const RemoteUpdaterRestartLock = {
  disallow() {
    isRestartAllowed = false;
  },
  allow() {
    isRestartAllowed = true;
    if (isRestartPending) void reloadAsync();
    isRestartPending = false;
  },
};
