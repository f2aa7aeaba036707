import type { RouteSamples } from '@test/phone/RouteSamples';

import { getUnverifiedTokens } from '@/modules/accounts/unverified';

export const samples: RouteSamples = {
  'Account/LoyaltyVerifyProfiles': async () => void (await getUnverifiedTokens()),
};
