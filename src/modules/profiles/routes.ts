import type { FeatureRoutes } from '@/core/navigation/Route';

export const ScreenNames = {
  MyProfiles: 'Account/MyProfiles',
  VerifyProfiles: 'Account/LoyaltyVerifyProfiles',
  VerifyProfileForm: 'Account/VerifyProfileForm',
} as const;

export const profileRoutes: FeatureRoutes = {
  signedIn: [
    { name: ScreenNames.MyProfiles, getComponent: () => require('./screens/myProfiles/MyProfiles').MyProfiles },
    { name: ScreenNames.VerifyProfiles, getComponent: () => require('./screens/VerifyProfiles').VerifyProfiles },
    {
      name: ScreenNames.VerifyProfileForm,
      getComponent: () => require('./screens/verifyForm/VerifyProfileForm').VerifyProfileForm,
    },
  ],
};
