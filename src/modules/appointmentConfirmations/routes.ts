import type { FeatureRoutes } from '@/core/navigation/Route';

export const ScreenName = 'Modal__UnbindUnverifiedTokens';

export const appointmentConfirmationRoutes: FeatureRoutes = {
  modals: [
    {
      name: ScreenName,
      getComponent: () => require('./screens/UnbindUnverifiedTokensConfirmation').UnbindUnverifiedTokensConfirmation,
    },
  ],
};
