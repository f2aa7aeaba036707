import type { UnverifiedToken } from '@/modules/queueTokens/types';

export const ScreenNames = {
  MyProfiles: 'Account/MyProfiles',
  VerifyProfiles: 'Account/LoyaltyVerifyProfiles',
  VerifyProfileForm: 'Account/VerifyProfileForm',
} as const;

declare global {
  interface RouteParams {
    [ScreenNames.MyProfiles]: undefined;
    [ScreenNames.VerifyProfiles]: undefined;
    [ScreenNames.VerifyProfileForm]: { unverifiedTokenDetail?: UnverifiedToken } | undefined;
  }
}
