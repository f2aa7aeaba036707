/*
 * Registers both consent screens for everyone, and loads their shared module only when a component
 * is requested.
 */
import type { FeatureRoutes } from '@/core/navigation/Route';

import { ScreenNames } from './routeNames';

export const consentRoutes: FeatureRoutes = {
  openToAll: [
    {
      name: ScreenNames.ConsentAcknowledge,
      getComponent: () => require('./screens/ConsentScreen').ConsentAcknowledge,
    },
    {
      name: ScreenNames.ConsentAcknowledgeV2,
      getComponent: () => require('./screens/ConsentScreen').ConsentAcknowledgeV2,
    },
  ],
};
