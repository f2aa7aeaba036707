import type { FeatureRoutes } from '@/core/navigation/Route';

export const debugRoutes: FeatureRoutes = {
  signedIn: [
    { name: 'Flow__Debug/DebugMenu', getComponent: () => require('./Screen_DebugMenu').Screen_DebugMenu },
    { name: 'Flow__Debug/LogEvents', getComponent: () => require('./Screen__LogEvents').Screen__LogEvents },
    { name: 'PharmacyTestScreens', getComponent: () => require('./TestScreen').TestScreen },
  ],
};
