/*
 * Registers the feature's screens for signed-in users and its modals, under the names from
 * `ScreenNames`. Each `getComponent` calls `require` inside its function, so importing this table
 * does not load the screens; a module loads when its component is first requested.
 */
import type { FeatureRoutes } from '@/core/navigation/Route';

import { ScreenNames } from './routeNames';

export const onDemandRoutes: FeatureRoutes = {
  signedIn: [
    {
      name: ScreenNames.StatusPage,
      getComponent: () => require('./screens/status/OnDemandStatusPage').OnDemandStatusPage,
    },
    {
      name: ScreenNames.Specialties,
      getComponent: () => require('./screens/specialties/OnDemandSpecialties').OnDemandSpecialties,
    },
    {
      name: ScreenNames.Results,
      getComponent: () => require('./screens/results/OnDemandResultsPage').OnDemandResultsPage,
    },
  ],
  modals: [
    {
      name: ScreenNames.WillBeCancelled,
      getComponent: () => require('./screens/notices').OnDemandWillBeCancelledModal,
    },
    { name: ScreenNames.NotifyMe, getComponent: () => require('./screens/notices').OnDemandNotifyMeModal },
  ],
};
