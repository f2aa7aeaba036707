/*
 * Lists the baby book screens for signed-in users, followed by the entries of `careRoutes`.
 */
import type { FeatureRoutes } from '@/core/navigation/Route';

import { careRoutes } from './careRoutes';
import { ScreenNames } from './routeNames';

/**
 * `require` runs inside `getComponent`, so a screen's module is not evaluated until its route asks
 * for the component.
 */
export const babyBookRoutes: FeatureRoutes = {
  signedIn: [
    { name: ScreenNames.profileDashboard, getComponent: () => require('./screens/dashboard/Dashboard').Dashboard },
    {
      name: ScreenNames.profileGrowthCharts,
      getComponent: () => require('./screens/growthCharts/GrowthCharts').GrowthCharts,
    },
    {
      name: ScreenNames.profileGrowthHistory,
      getComponent: () => require('./screens/growthHistory/Screen__GrowthHistory').Screen__GrowthHistory,
    },
    {
      name: ScreenNames.profileGrowthDataInput,
      getComponent: () => require('./screens/measurement/Screen__GrowthDataInput').Screen__GrowthDataInput,
    },
    ...careRoutes,
  ],
};
