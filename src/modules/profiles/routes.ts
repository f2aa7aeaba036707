import type { FeatureRoutes } from '@/core/navigation/Route';

import { ScreenNames } from './routeNames';

export const profileRoutes: FeatureRoutes = {
  signedIn: [
    {
      name: ScreenNames.MyProfiles,
      getComponent: () => require('./screens/myProfiles/Screen__MyProfiles').Screen__MyProfiles,
    },
    {
      name: ScreenNames.VerifyProfiles,
      getComponent: () => require('./screens/Screen__VerifyProfiles').Screen__VerifyProfiles,
    },
    {
      name: ScreenNames.VerifyProfileForm,
      getComponent: () => require('./screens/verifyForm/Screen__VerifyProfileForm').Screen__VerifyProfileForm,
    },
  ],
};
