import type { FeatureRoutes } from '@/core/navigation/Route';
import { tabsFlowName } from '@/core/screenNames';

export const tabRoutes: FeatureRoutes = {
  signedIn: [{ name: tabsFlowName, getComponent: () => require('./Flow__Tabbed').Flow__Tabbed }],
};
