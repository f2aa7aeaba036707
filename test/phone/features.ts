import { globSync } from 'node:fs';
import { resolve } from 'node:path';

import type { FeatureRoutes } from '@/core/navigation/Route';

import type { RouteSamples } from './RouteSamples';

/** Loads a file by its path in the project, and returns its exports. */
export const loadModule = (path: string) => require(resolve(path));

/** The sample params of all features. */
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

/** Returns the feature that a route belongs to. This is the name of its folder in `src/modules`. */
export const getFeature = (routeName: string) => featuresByRoute.get(routeName) ?? 'shell';
