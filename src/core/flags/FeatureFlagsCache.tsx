import { useGrowthBook } from '@growthbook/growthbook-react';
import { useContext, useEffect } from 'react';

import { useQuery } from '@/core/reading/useQuery';
import { useAppSelector } from '@/core/store/useAppSelector';

import { FeatureFlagsActionsContext } from './FeatureFlagsProvider';
import { type FeatureFlags, KnownFeatures } from './featureFlags';
import { loadFlags } from './loadFlags';
import { ForceChange } from './TempForceChange';
import { useFeatureFlagSelector } from './useFeatureFlagSelector';

const flagNames = Object.values(KnownFeatures);

/**
 * Loads the flags of the account and saves them in the app. If the flag service doesn't define a flag, the flag keeps
 * its value.
 */
export function FeatureFlagsCache() {
  const flagClient = useGrowthBook();
  const { count: loadCount, inc: incrementLoadCount } = useContext(ForceChange);
  const { setFlags } = useContext(FeatureFlagsActionsContext);
  const currentFlags = useFeatureFlagSelector((flags) => flags);
  const accountId = useAppSelector((state) => state.Account.accountId);
  const flagValues = flagNames.map((name) => flagClient.getFeatureValue(name, currentFlags[name]));

  // biome-ignore lint/correctness/useExhaustiveDependencies: each account can have different flags
  useQuery(() => loadFlags(flagClient).then(incrementLoadCount), [accountId]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a load also resets flags changed by `setFeatureFlag`
  useEffect(() => {
    const flags = Object.fromEntries(flagNames.map((name, index) => [name, flagValues[index]]));
    setFlags(flags as Partial<FeatureFlags>);
  }, [loadCount, setFlags, ...flagValues]);
  return null;
}
