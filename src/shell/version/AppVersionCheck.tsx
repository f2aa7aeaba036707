import { type ReactNode, useEffect, useState } from 'react';

import { ActivityLoaderScreen } from '@/components/widgets/ActivityLoaderScreen';
import { afterInteractions } from '@/core/hooks/afterInteractions';
import { useAfter } from '@/core/hooks/timers';
import { getServerTime } from '@/core/serverTime';
import { useAppSelector } from '@/core/store/useAppSelector';
import { shouldBlockAppDueToDeadline } from '@/core/support/systemSupport';
import { firstAnswer, isVersionKnown } from '@/core/version/versionCheck';
import { isForcedBlock } from '@/core/version/versions';

import { AppBlock } from './AppBlock';

/** After this long without an answer, what is known from before decides until one comes. */
const longestWait = 3000;

/** Opens the app once it is known that the back end still works with this build, and closes it when it doesn't. */
export function AppVersionCheck({ children }: { children: ReactNode }) {
  const remoteVersion = useAppSelector((state) => state.System.remoteVersion);
  const serverTime = useAppSelector((state) => state.Time.now);
  const [hasChecked, setHasChecked] = useState(isVersionKnown);

  useEffect(() => void firstAnswer().then(() => setHasChecked(true)), []);
  useAfter(longestWait, () => setHasChecked(true), !hasChecked);
  useEffect(() => afterInteractions(() => getServerTime().catch(() => {})), []);

  if (!hasChecked) return <ActivityLoaderScreen />;
  const isTooLate = shouldBlockAppDueToDeadline(serverTime);
  if (isTooLate || isForcedBlock(remoteVersion)) return <AppBlock permanent={isTooLate} />;
  return children;
}
