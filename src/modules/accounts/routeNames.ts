import type { ClaimParams, ClaimResult } from './screens/claim/types';
import type { OTPParams } from './screens/code/modifiers/BaseModifier';

export const ScreenNames = {
  Login: 'Flow__Accounts/Login',
  Register: 'Flow__Accounts/Register',
  HealthCareMemberLoginScreen: 'Flow__Accounts/Screen__HealthCareMemberLogin',
  AccountProfile: 'Flow__Accounts/AccountProfile',
  ClaimTokens: 'Flow__Accounts/ClaimTokens',
  ClaimTokenProfile: 'Flow__Accounts/ClaimTokenProfile',
  ClaimTokensDoctorScreen: 'Flow__Accounts/ClaimTokensDoctorScreen',
  OTPScreen: 'OTPScreen',
} as const;

declare global {
  interface RouteParams {
    [ScreenNames.Login]: { token?: string } | undefined;
    [ScreenNames.Register]: { mobilenumber?: string; token?: string } | undefined;
    [ScreenNames.AccountProfile]: undefined;
    [ScreenNames.ClaimTokens]: ClaimParams | undefined;
    [ScreenNames.ClaimTokenProfile]: { token: string };
    [ScreenNames.ClaimTokensDoctorScreen]:
      | (Partial<ClaimResult> & { doctorID?: string; unclaimedProfiles?: string[] })
      | undefined;
    [ScreenNames.OTPScreen]: OTPParams | undefined;
  }
}
