import type { BadDays } from '@test/badDay/BadDay';
import type { RouteSamples } from '@test/phone/RouteSamples';
import { signIn } from '@test/signIn';

import { getUnverifiedTokens } from '@/modules/accounts/unverified';

export const samples: RouteSamples = {
  'Account/LoyaltyVerifyProfiles': async () => {
    await signIn({ unverified: true });
    await getUnverifiedTokens();
  },
};

export const badDays: BadDays = {
  'Account/MyProfiles': { isFirstScreen: true },
};
