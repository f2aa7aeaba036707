import type { FeatureRoutes } from '@/core/navigation/Route';
import { ScreenNames } from '@/modules/BabyBook/routeNames';

export const healthUpdateRoutes: FeatureRoutes = {
  signedIn: [
    {
      name: ScreenNames.profileHealthUpdate,
      getComponent: () => require('./screens/HealthUpdate').HealthUpdate,
      getId: ({ params }) => params?.responseid || params?.token,
    },
  ],
};
