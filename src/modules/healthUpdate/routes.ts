import type { FeatureRoutes } from '@/core/navigation/Route';
import { ScreenNames } from '@/modules/BabyBook/routeNames';

export const healthUpdateRoutes: FeatureRoutes = {
  signedIn: [
    {
      name: ScreenNames.profileHealthUpdate,
      getComponent: () => require('./screens/HealthUpdate').HealthUpdate,
      // If the user opens a link to another questionnaire, a second screen opens, and the first questionnaire stays
      // open.
      getId: ({ params }) => params?.responseid || params?.token,
    },
  ],
};
