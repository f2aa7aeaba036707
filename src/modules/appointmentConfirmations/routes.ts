import type { FeatureRoutes } from '@/core/navigation/Route';

import { ScreenNames } from './routeNames';

export const appointmentConfirmationRoutes: FeatureRoutes = {
  modals: [
    {
      name: ScreenNames.UnbindUnverifiedTokens,
      getComponent: () => require('./screens/UnbindUnverifiedTokensConfirmation').UnbindUnverifiedTokensConfirmation,
    },
  ],
};
