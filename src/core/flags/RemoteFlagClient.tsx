import { GrowthBook, GrowthBookProvider } from '@growthbook/growthbook-react';
import { type ReactNode, useEffect, useState } from 'react';

import { appConfig, appVersions } from '@/core/config';
import { useAppSelector } from '@/core/store/useAppSelector';
import { updateChannelName } from '@/platform/releases/updates';

import { FeatureFlagsCache } from './FeatureFlagsCache';

/**
 * Provides the client of the flag service to `FeatureFlagsCache`. The client's attributes, such as the app version,
 * decide which value of a flag the patient gets.
 */
export function RemoteFlagClient({ children }: { children: ReactNode }) {
  const [flagClient] = useState(() => new GrowthBook());
  const accountId = useAppSelector((state) => state.Account.accountId);
  const deviceId = useAppSelector((state) => state.System.uuid);

  useEffect(() => {
    void flagClient.updateAttributes({
      internalVersion: appVersions.internalVersion,
      codepushVersion: appVersions.codepushVersion,
      buildCode: appVersions.buildCode,
      codepushChannel: updateChannelName,
      loggedIn: Boolean(accountId),
      id: accountId || deviceId,
      app_env: appConfig.debugMode ? 'debug' : 'prod',
    });
  }, [flagClient, accountId, deviceId]);

  return (
    <GrowthBookProvider growthbook={flagClient}>
      <FeatureFlagsCache />
      {children}
    </GrowthBookProvider>
  );
}
