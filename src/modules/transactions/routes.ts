import type { FeatureRoutes } from '@/core/navigation/Route';

import { ScreenFlowName } from './routeNames';

export const transactionRoutes: FeatureRoutes = {
  signedIn: [{ name: ScreenFlowName, getComponent: () => require('./screens/DoctorRefund').DoctorRefund }],
};
