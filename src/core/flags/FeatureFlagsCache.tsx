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

/** Loads the flags of the account from the flag service, and saves them in the app. */
export function FeatureFlagsCache() {
  const flagClient = useGrowthBook();
  const { count: loadCount, inc: incrementLoadCount } = useContext(ForceChange);
  const { setFlags } = useContext(FeatureFlagsActionsContext);
  const currentFlags = useFeatureFlagSelector((flags) => flags);
  const accountId = useAppSelector((state) => state.Account.accountId);

  // `useReloadFlags` loads the flags too. Each load increments `loadCount`, so that the effect below saves the flags.
  // biome-ignore lint/correctness/useExhaustiveDependencies: each account can have different flags
  useQuery(() => loadFlags(flagClient).then(incrementLoadCount), [accountId]);

  const loadedValues = flagNames.map((name) => {
    // A flag that the flag service doesn't define keeps its value.
    const currentValue = currentFlags[name];
    return flagClient.getFeatureValue(name, currentValue);
  });

  // Save the flags after each load, even if the loaded values are the same, because this undoes `setFeatureFlag`.
  // biome-ignore lint/correctness/useExhaustiveDependencies: the effect doesn't read `loadCount`
  useEffect(() => {
    const flags = Object.fromEntries(flagNames.map((name, index) => [name, loadedValues[index]]));
    setFlags(flags as Partial<FeatureFlags>);
  }, [loadCount, setFlags, ...loadedValues]);
  return null;
}
