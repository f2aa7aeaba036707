import { useEffect } from 'react';

import { useIsAppActive } from '@/core/hooks/appState';
import { useIsScreenFocused } from '@/core/screen/useIsScreenFocused';
import { useAppSelector } from '@/core/store/useAppSelector';
import { RemoteUpdaterSync } from '@/platform/releases/updates';

const shortestPause = 30_000;
let lastSync = Number.NEGATIVE_INFINITY;

/** Looks for a newer app while the screen that holds it is in front; draws nothing. */
export function CodePushSyncRenderlessComponent() {
  const isFocused = useIsScreenFocused();
  const isActive = useIsAppActive();
  const accountId = useAppSelector((state) => state.Account.accountId);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a sign-in alone asks for nothing
  useEffect(() => {
    const now = performance.now();
    if (!isFocused || !isActive || now - lastSync < shortestPause) return;
    lastSync = now;
    // The next return to the screen tries again.
    RemoteUpdaterSync(false, accountId || undefined).catch(() => {});
  }, [isFocused, isActive]);
  return null;
}
