import { GrowthBookContext } from '@growthbook/growthbook-react';
import { useCallback, useContext } from 'react';

import { loadFlags } from './loadFlags';
import { ForceChange } from './TempForceChange';

/**
 * Returns a function that loads the flags from the flag service again. Its promise resolves even if the request fails.
 */
export function useReloadFlags(): () => Promise<void> {
  const { growthbook: flagClient } = useContext(GrowthBookContext);
  const { inc: incrementLoadCount } = useContext(ForceChange);
  return useCallback(async () => {
    if (!flagClient) return;
    // When the load count changes, `FeatureFlagsCache` saves the loaded flags in the app.
    await loadFlags(flagClient).then(incrementLoadCount, () => {});
  }, [flagClient, incrementLoadCount]);
}
