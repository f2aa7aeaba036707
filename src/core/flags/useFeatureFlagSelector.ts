import { createContextSelector } from '@/core/contextStore';

import { FeatureFlagsContext } from './FeatureFlagsProvider';

/** What the selector gives for the present flags; draws the component again only when that is another value. */
export const useFeatureFlagSelector = createContextSelector(FeatureFlagsContext);
