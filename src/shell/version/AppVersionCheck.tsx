import { type ReactNode, useState } from 'react';

import { ActivityLoaderScreen } from '@/components/widgets/ActivityLoaderScreen';
import { serverNow, toISOString } from '@/core/dates/instants';
import { useHasElapsed } from '@/core/hooks/timers';
import { useServerTimeSync } from '@/core/hooks/useServerTimeSync';
import { useQuery } from '@/core/reading/useQuery';
import { useAppSelector } from '@/core/store/useAppSelector';
import { shouldBlockAppDueToDeadline } from '@/core/support/systemSupport';
import { fetchLatestVersion, isVersionKnown } from '@/core/version/versionCheck';
import { isForcedBlock } from '@/core/version/versions';

import { AppBlock } from './AppBlock';

/** Without a response in this time, the last known minimum version counts. */
const timeoutMs = 3000;

/**
 * Blocks the app if this app version or the phone's system version is too old. Shows a spinner until the minimum app
 * version is known.
 */
export function AppVersionCheck({ children }: { children: ReactNode }) {
  const minimumVersion = useAppSelector((state) => state.System.remoteVersion);
  const serverTimeDelta = useAppSelector((state) => state.Time.delta);
  // `isVersionKnown` returns false again after a few minutes. Keep its first result, so that the spinner can't replace
  // the open app.
  const [wasVersionKnownAtStart] = useState(() => isVersionKnown());
  const { isSettled: hasFetchEnded } = useQuery(fetchLatestVersion, []);
  const isWaitingForVersion = !wasVersionKnownAtStart && !hasFetchEnded;
  const hasTimedOut = useHasElapsed(timeoutMs, isWaitingForVersion);
  useServerTimeSync();

  if (isWaitingForVersion && !hasTimedOut) return <ActivityLoaderScreen />;
  const currentTime = toISOString(serverNow(serverTimeDelta));
  // The app supports each old version of iOS and Android until a deadline.
  const isSystemTooOld = shouldBlockAppDueToDeadline(currentTime);
  if (isSystemTooOld || isForcedBlock(minimumVersion)) return <AppBlock permanent={isSystemTooOld} />;
  return children;
}
