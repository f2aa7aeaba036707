import { useGrowthBook } from '@growthbook/growthbook-react';
import { useContext, useEffect } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';

import { FeatureFlagsActionsContext } from './FeatureFlagsProvider';
import { type FeatureFlags, KnownFeatures } from './featureFlags';
import { ForceChange } from './TempForceChange';
import { useFeatureFlagSelector } from './useFeatureFlagSelector';
import { useReloadFlags } from './useReloadFlags';

const names = Object.values(KnownFeatures);

/** Copies what the flag service says into the app's flags; a flag that it doesn't define stays. Draws nothing. */
export function FeatureFlagsCache() {
  const client = useGrowthBook();
  const { count } = useContext(ForceChange);
  const { setFlags } = useContext(FeatureFlagsActionsContext);
  const flags = useFeatureFlagSelector((all) => all);
  const accountId = useAppSelector((state) => state.Account.accountId);
  const reload = useReloadFlags();
  const values = names.map((name) => client.getFeatureValue(name, flags[name]));

  // biome-ignore lint/correctness/useExhaustiveDependencies: another account may have other flags
  useEffect(() => {
    void reload();
  }, [accountId, reload]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each of the values, and every new load
  useEffect(() => {
    setFlags(Object.fromEntries(names.map((name, index) => [name, values[index]])) as Partial<FeatureFlags>);
  }, [count, setFlags, ...values]);
  return null;
}
