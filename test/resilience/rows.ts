import { globSync } from 'node:fs';

import { FormTypes } from '@/modules/forms/formTypes';
import { Modals, openToAllRoutes, signedInRoutes, signedOutRoutes } from '@/shell/routes';

import { featureOf, load, samples } from '../phone/features';
import type { ResilienceCase, ResilienceCases } from './ResilienceCase';

export type Row = ResilienceCase & {
  feature: string;
  name: string;
  route: string;
  isSignedOut: boolean;
  formType?: string;
};

const resilienceCases: ResilienceCases = Object.assign(
  {},
  ...globSync('src/**/routes.samples.ts').map((file) => load(file).resilienceCases),
);

const routes = [...signedOutRoutes, ...signedInRoutes, ...openToAllRoutes, ...Modals].map(({ name }) => name);

function rowOf(name: string): Row {
  const formType = name in FormTypes ? name : undefined;
  const {
    route = formType ? 'FormScreen' : name,
    params = samples[name],
    ...resilienceCase
  } = resilienceCases[name] ?? {};
  const isSignedOut = signedOutRoutes.some((one) => one.name === route);
  return { ...resilienceCase, feature: featureOf(route), name, route, params, isSignedOut, formType };
}

/** Every route, every form, and the further views that features name; a feature's stand together. */
export const rows = [...new Set([...routes, ...Object.keys(FormTypes), ...Object.keys(resilienceCases)])]
  .map(rowOf)
  .sort((one, other) => one.feature.localeCompare(other.feature));
