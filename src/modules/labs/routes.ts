/*
 * Registers the express booking for signed-in users and the lab request screen as a modal.
 * `require` runs inside `getComponent`, so defining the routes loads neither screen.
 */
import type { FeatureRoutes } from '@/core/navigation/Route';
import { HPExpressScreenNames } from '@/modules/orders/routeNames';

import { ScreenName } from './routeNames';

export const labRoutes: FeatureRoutes = {
  signedIn: [
    {
      name: HPExpressScreenNames.hpExpressIndex,
      getComponent: () => require('./screens/express/HPExpressLanding').HPExpressLanding,
    },
  ],
  modals: [
    { name: ScreenName, getComponent: () => require('./screens/BlankRequest__LabRequest').BlankRequest__LabRequest },
  ],
};
