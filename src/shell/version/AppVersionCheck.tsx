import { type ReactNode, useEffect, useState } from 'react';

import { ActivityLoaderScreen } from '@/components/widgets/ActivityLoaderScreen';
import { Late } from '@/components/widgets/Late';
import { getServerTime } from '@/core/serverTime';
import { useAppSelector } from '@/core/store/useAppSelector';
import { shouldBlockAppDueToDeadline } from '@/core/support/systemSupport';
import { getLatestVersion } from '@/core/version/versionCheck';
import { isForcedBlock } from '@/core/version/versions';

import { AppBlock } from './AppBlock';

/** A slow back end doesn't hold up the app: its answer still counts when it comes. */
const patience = 3000;

/** Lets the app through once it is known that the back end still works with this build. */
export function AppVersionCheck({ children }: { children: ReactNode }) {
  const [hasChecked, setHasChecked] = useState(false);
  const remoteVersion = useAppSelector((state) => state.System.remoteVersion);
  const serverTime = useAppSelector((state) => state.Time.now);

  useEffect(() => {
    const decide = () => setHasChecked(true);
    const timer = setTimeout(decide, patience);
    void getLatestVersion().then(decide);
    getServerTime().catch(() => {});
    return () => clearTimeout(timer);
  }, []);

  if (!hasChecked) {
    return (
      <Late>
        <ActivityLoaderScreen />
      </Late>
    );
  }
  const isTooLate = shouldBlockAppDueToDeadline(serverTime);
  if (isTooLate || isForcedBlock(remoteVersion)) return <AppBlock permanent={isTooLate} />;
  return children;
}
