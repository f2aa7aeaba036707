import { globSync } from 'node:fs';
import { resolve } from 'node:path';

import type { FeatureRoutes } from '@/core/navigation/Route';

import type { RouteSamples } from './RouteSamples';

export const load = (file: string) => require(resolve(file));

export const samples: RouteSamples = Object.assign(
  {},
  ...globSync('src/**/routes.samples.ts').map((file) => load(file).samples),
);

const folders = new Map(
  globSync('src/modules/**/{routes,*Routes}.ts').flatMap((file) =>
    Object.values<FeatureRoutes>(load(file))
      .flatMap(({ signedIn = [], signedOut = [], openToAll = [], modals = [] }) => [
        ...signedIn,
        ...signedOut,
        ...openToAll,
        ...modals,
      ])
      .map(({ name }) => [name as string, file.split('/')[2]] as const),
  ),
);

/** The folder of the feature that registers a route. */
export const featureOf = (name: string) => folders.get(name) ?? 'shell';
