import type { RouteSamples } from '@test/phone/RouteSamples';
import type { ResilienceCases } from '@test/resilience/ResilienceCase';
import { signIn } from '@test/signIn';

import { getUnverifiedTokens } from '@/modules/accounts/unverifiedRecords';

export const samples: RouteSamples = {
  'Account/LoyaltyVerifyProfiles': async () => {
    await signIn({ unverified: true });
    await getUnverifiedTokens();
  },
};

export const resilienceCases: ResilienceCases = {
  'Account/MyProfiles': { opensWithoutRecords: true },
};
