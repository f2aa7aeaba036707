import type { FeatureRoutes } from '@/core/navigation/Route';

export const orderRoutes: FeatureRoutes = {
  modals: [{ name: 'Modal__MoreInfoRush', getComponent: () => require('./screens/MoreInfoRush').MoreInfoRush }],
};
