import type { FeatureRoutes } from '@/core/navigation/Route';

import { ScreenNames } from './routeNames';

export const accountRoutes: FeatureRoutes = {
  signedOut: [
    { name: ScreenNames.Login, getComponent: () => require('./screens/login/LoginScreen').LoginScreen },
    { name: ScreenNames.Register, getComponent: () => require('./screens/register/RegisterScreen').RegisterScreen },
  ],
  signedIn: [
    {
      name: ScreenNames.AccountProfile,
      getComponent: () => require('./screens/profile/AccountProfile').AccountProfile,
    },
    {
      name: ScreenNames.ClaimTokens,
      getComponent: () => require('./screens/claim/ClaimTokensScreen').ClaimTokensScreen,
    },
    {
      name: ScreenNames.ClaimTokenProfile,
      getComponent: () => require('./screens/claim/ClaimTokenProfile').ClaimTokenProfile,
    },
    {
      name: ScreenNames.ClaimTokensDoctorScreen,
      getComponent: () => require('./screens/claim/ClaimTokensDoctorScreen').ClaimTokensDoctorScreen,
    },
  ],
  openToAll: [{ name: ScreenNames.OTPScreen, getComponent: () => require('./screens/code/OTPScreen').OTPScreen }],
};
