import { type ReactNode, useEffect } from 'react';

import { afterInteractions } from '@/core/hooks/afterInteractions';
import { getServerTime } from '@/core/serverTime';
import { useAppSelector } from '@/core/store/useAppSelector';
import { shouldBlockAppDueToDeadline } from '@/core/support/systemSupport';
import { getLatestVersion } from '@/core/version/versionCheck';
import { isForcedBlock } from '@/core/version/versions';

import { AppBlock } from './AppBlock';

/**
 * Closes the app when the back end no longer works with this build. What is known from before decides at once, and the
 * present answer when it comes: nobody waits for the network to see the first screen.
 */
export function AppVersionCheck({ children }: { children: ReactNode }) {
  const remoteVersion = useAppSelector((state) => state.System.remoteVersion);
  const serverTime = useAppSelector((state) => state.Time.now);

  useEffect(() => {
    void getLatestVersion();
    return afterInteractions(() => getServerTime().catch(() => {}));
  }, []);

  const isTooLate = shouldBlockAppDueToDeadline(serverTime);
  if (isTooLate || isForcedBlock(remoteVersion)) return <AppBlock permanent={isTooLate} />;
  return children;
}
