import type { FeatureRoutes } from '@/core/navigation/Route';

export const ScreenNames = { UnbindUnverifiedTokens: 'Modal__UnbindUnverifiedTokens' } as const;

export const appointmentConfirmationRoutes: FeatureRoutes = {
  modals: [
    {
      name: ScreenNames.UnbindUnverifiedTokens,
      getComponent: () => require('./screens/UnbindUnverifiedTokensConfirmation').UnbindUnverifiedTokensConfirmation,
    },
  ],
};
