import type { FeatureRoutes } from '@/core/navigation/Route';

export const ScreenNames = {
  ConsentAcknowledge: 'Flow__Consent/ConsentAcknowledge',
  ConsentAcknowledgeV2: 'Flow__Consent/ConsentAcknowledgeV2',
} as const;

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
