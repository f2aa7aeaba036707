import { GrowthBook, GrowthBookProvider } from '@growthbook/growthbook-react';
import { type ReactNode, useEffect, useState } from 'react';

import { appConfig, appVersions } from '@/core/config';
import { useAppSelector } from '@/core/store/useAppSelector';
import { updateChannel } from '@/platform/releases/updates';

import { FeatureFlagsCache } from './FeatureFlagsCache';

/** Fills the feature flags from the flag service: at the start, for every account, and when a screen asks for it. */
export function RemoteFlagClient({ children }: { children: ReactNode }) {
  const [client] = useState(() => new GrowthBook());
  const accountId = useAppSelector((state) => state.Account.accountId);
  const deviceId = useAppSelector((state) => state.System.uuid);

  useEffect(() => {
    void client.updateAttributes({
      internalVersion: appVersions.internalVersion,
      codepushVersion: appVersions.codepushVersion,
      buildCode: appVersions.buildCode,
      codepushChannel: updateChannel,
      loggedIn: Boolean(accountId),
      id: accountId || deviceId,
      app_env: appConfig.debugMode ? 'debug' : 'prod',
    });
  }, [client, accountId, deviceId]);

  return (
    <GrowthBookProvider growthbook={client}>
      <FeatureFlagsCache />
      {children}
    </GrowthBookProvider>
  );
}
