import type { FeatureRoutes } from '@/core/navigation/Route';
import { ScreenNames } from '@/modules/BabyBook/routeNames';

export const healthUpdateRoutes: FeatureRoutes = {
  signedIn: [
    {
      name: ScreenNames.profileHealthUpdate,
      getComponent: () => require('./screens/HealthUpdate').HealthUpdate,
      // A link to another questionnaire opens a second screen, and the first questionnaire stays open.
      getId: ({ params }) => params?.responseid || params?.token,
    },
  ],
};
