import { globSync } from 'node:fs';
import { resolve } from 'node:path';

import type { FeatureRoutes } from '@/core/navigation/Route';

import type { RouteSamples } from './RouteSamples';

export const loadModule = (path: string) => require(resolve(path));

export const routeSamples: RouteSamples = Object.assign(
  {},
  ...globSync('src/**/routes.samples.ts').map((path) => loadModule(path).samples),
);

const featuresByRoute = new Map<string, string>();
for (const path of globSync('src/modules/**/{routes,*Routes}.ts')) {
  const [, , feature = ''] = path.split('/');
  for (const routes of Object.values<FeatureRoutes>(loadModule(path))) {
    const { signedIn = [], signedOut = [], openToAll = [], modals = [] } = routes;
    for (const { name } of [...signedIn, ...signedOut, ...openToAll, ...modals]) featuresByRoute.set(name, feature);
  }
}

/** Returns the folder name of the route's feature in `src/modules`. */
export const getFeature = (routeName: string) => featuresByRoute.get(routeName) ?? 'shell';
