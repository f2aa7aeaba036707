import type { FeatureRoutes } from '@/core/navigation/Route';

import { ScreenNames } from './routeNames';

export const bookingRoutes: FeatureRoutes = {
  modals: [
    {
      name: ScreenNames.HMOPartnersList,
      getComponent: () => require('./screens/HMOPartnersList__Modal').HMOPartnersList__Modal,
    },
    { name: ScreenNames.LOAResponseModal, getComponent: () => require('./screens/LOAResponseModal').LOAResponseModal },
  ],
};
