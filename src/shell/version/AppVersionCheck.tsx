import { type ReactNode, useState } from 'react';

import { ActivityLoaderScreen } from '@/components/widgets/ActivityLoaderScreen';
import { serverNow, toISOString } from '@/core/dates/instants';
import { useHasElapsed } from '@/core/hooks/timers';
import { useServerTimeSync } from '@/core/hooks/useServerTimeSync';
import { useRead } from '@/core/reading/useRead';
import { useAppSelector } from '@/core/store/useAppSelector';
import { shouldBlockAppDueToDeadline } from '@/core/support/systemSupport';
import { fetchLatestVersion, isVersionKnown } from '@/core/version/versionCheck';
import { isForcedBlock } from '@/core/version/versions';

import { AppBlock } from './AppBlock';

/** After this long without an answer, what is known from before decides until one comes. */
const longestWait = 3000;

/** Opens the app once it is known that the back end still works with this build, and closes it when it doesn't. */
export function AppVersionCheck({ children }: { children: ReactNode }) {
  const remoteVersion = useAppSelector((state) => state.System.remoteVersion);
  const delta = useAppSelector((state) => state.Time.delta);
  const [wasKnown] = useState(isVersionKnown);
  // A build that the back end doesn't work with any more is stopped as soon as that is known.
  const { isSettled } = useRead(fetchLatestVersion, []);
  const isLate = useHasElapsed(longestWait, !wasKnown && !isSettled);
  useServerTimeSync();

  if (!wasKnown && !isSettled && !isLate) return <ActivityLoaderScreen />;
  const isTooLate = shouldBlockAppDueToDeadline(toISOString(serverNow(delta)));
  if (isTooLate || isForcedBlock(remoteVersion)) return <AppBlock permanent={isTooLate} />;
  return children;
}
