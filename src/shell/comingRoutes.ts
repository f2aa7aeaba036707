import type { FeatureRoutes, Route } from '@/core/navigation/Route';

import * as coming from './comingScreens';

const getComponent = () => require('./ComingScreen').ComingScreen;

const toRoutes = (features: Record<string, readonly string[]>): Route[] =>
  Object.values(features).flatMap((names) => names.map((name) => ({ name, getComponent })));

export const comingRoutes: FeatureRoutes<string> = {
  signedIn: toRoutes(coming.signedIn),
  signedOut: toRoutes(coming.signedOut),
  openToAll: toRoutes(coming.openToAll),
  modals: toRoutes(coming.modals),
};
