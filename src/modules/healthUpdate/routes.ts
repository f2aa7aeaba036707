import type { FeatureRoutes } from '@/core/navigation/Route';
import { ScreenNames } from '@/modules/BabyBook/routeNames';

export const healthUpdateRoutes: FeatureRoutes = {
  signedIn: [
    {
      name: ScreenNames.profileHealthUpdate,
      getComponent: () => require('./screens/HealthUpdate').HealthUpdate,
      // A link to another questionnaire opens a second screen, so that the answers on the first one remain.
      getId: ({ params }) => params?.responseid || params?.token,
    },
  ],
};
