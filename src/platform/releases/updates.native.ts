import { channel, checkForUpdateAsync, fetchUpdateAsync, isEnabled, reloadAsync, useUpdates } from 'expo-updates';

import type { UpdateCallbacks, UpdateState } from './updates.types';

/** The user waits for the update that is loading. */
let forced = false;
let restartAllowed = true;
let restartWaits = false;

/** What to show in place of the app while an update holds it up. */
export function useUpdateState(): UpdateState | undefined {
  const { isDownloading, isRestarting, downloadProgress = 0 } = useUpdates();
  if (isRestarting) return { status: 'RESTARTING', progress: 1 };
  if (isDownloading && forced && restartAllowed) return { status: 'UPDATING', progress: downloadProgress };
  return undefined;
}

export const updateChannel = channel ?? '';

/** Looks for a newer app. */
export function RemoteUpdaterCheck(_accountId: string, callbacks: Partial<UpdateCallbacks>): void {
  const check = isEnabled ? checkForUpdateAsync() : Promise.resolve({ isAvailable: false });
  void check
    .then(
      ({ isAvailable }) => (isAvailable ? callbacks.available?.() : callbacks.none?.()),
      (failure) => callbacks.catch?.(failure),
    )
    .finally(() => callbacks.finally?.());
}

/** Takes over a newer app if there is one: at once when forced, else at the next start. */
export async function RemoteUpdaterSync(force: boolean, _accountId?: string): Promise<void> {
  if (!isEnabled) return;
  forced = force;
  if (!(await checkForUpdateAsync()).isAvailable) return;
  await fetchUpdateAsync();
  if (!force) return;
  if (restartAllowed) await reloadAsync();
  else restartWaits = true;
}

/** While it is disallowed, no update restarts the app. */
export const RemoteUpdaterRestartLock = {
  disallow() {
    restartAllowed = false;
  },
  allow() {
    restartAllowed = true;
    if (restartWaits) void reloadAsync();
    restartWaits = false;
  },
};
