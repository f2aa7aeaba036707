import { createContextSelector } from '@/core/contextStore';

import { FeatureFlagsContext } from './FeatureFlagsProvider';

/**
 * Returns the result of the selector for the current flags. The component renders again only when that result changes:
 * `const hasCoupons = useFeatureFlagSelector((flags) => flags.app_newhpcoupon);`
 */
export const useFeatureFlagSelector = createContextSelector(FeatureFlagsContext);
