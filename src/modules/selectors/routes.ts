import type { FeatureRoutes } from '@/core/navigation/Route';

export const selectorRoutes: FeatureRoutes = {
  signedIn: [],
};
