import { useEffect } from 'react';

import { useIsAppActive } from '@/core/hooks/appState';
import { useIsScreenFocused } from '@/core/screen/useIsScreenFocused';
import { useAppSelector } from '@/core/store/useAppSelector';
import { RemoteUpdaterSync } from '@/platform/releases/updates';

const minCheckIntervalMs = 30_000;
let lastCheckTime = Number.NEGATIVE_INFINITY;

/**
 * Checks for an app update each time its screen gets the focus or the app returns to the foreground. Renders nothing.
 */
export function CodePushSyncRenderlessComponent() {
  const isFocused = useIsScreenFocused();
  const isActive = useIsAppActive();
  const accountId = useAppSelector((state) => state.Account.accountId);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a change of the account needs no new check
  useEffect(() => {
    const currentTime = performance.now();
    const wasCheckedRecently = currentTime - lastCheckTime < minCheckIntervalMs;
    if (!isFocused || !isActive || wasCheckedRecently) return;
    lastCheckTime = currentTime;
    const shouldRestart = false;
    // Ignore a failed check, because the version is checked again when the patient returns to the screen.
    RemoteUpdaterSync(shouldRestart, accountId || undefined).catch(() => {});
  }, [isFocused, isActive]);
  return null;
}
