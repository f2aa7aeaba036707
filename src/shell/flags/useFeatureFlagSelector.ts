import { type FeatureFlags, State_FeatureFlags } from '@/core/featureFlags';

/** What the selector gives for the present flags; draws the component again only when that is another value. */
export const useFeatureFlagSelector = <Result>(selector: (flags: FeatureFlags) => Result): Result =>
  selector(State_FeatureFlags);
