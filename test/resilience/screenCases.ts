import { globSync } from 'node:fs';

import { FormTypes } from '@/modules/forms/formTypes';
import { Modals, openToAllRoutes, signedInRoutes, signedOutRoutes } from '@/shell/routes';

import { getFeature, loadModule, routeSamples } from '../phone/features';
import type { ResilienceCase, ResilienceCases } from './ResilienceCase';

/** A screen to test, with everything that is needed to open it. */
export type ScreenCase = ResilienceCase & {
  feature: string;
  name: string;
  route: string;
  isSignedOut: boolean;
  formType?: string;
};

const resilienceCases: ResilienceCases = Object.assign(
  {},
  ...globSync('src/**/routes.samples.ts').map((file) => loadModule(file).resilienceCases),
);

const allRoutes = [...signedOutRoutes, ...signedInRoutes, ...openToAllRoutes, ...Modals];
const caseNames = new Set([
  ...allRoutes.map(({ name }) => name),
  ...Object.keys(FormTypes),
  ...Object.keys(resilienceCases),
]);

/** `name` is the name of a route, a form type or the name of an entry in `resilienceCases`. */
function createScreenCase(name: string): ScreenCase {
  const formType = name in FormTypes ? name : undefined;
  const defaultRoute = formType ? 'FormScreen' : name;
  const { route = defaultRoute, params = routeSamples[name], ...resilienceCase } = resilienceCases[name] ?? {};
  const isSignedOut = signedOutRoutes.some((signedOutRoute) => signedOutRoute.name === route);
  return { ...resilienceCase, feature: getFeature(route), name, route, params, isSignedOut, formType };
}

/** All routes, all forms and the further cases of the features, sorted by feature. */
export const screenCases = [...caseNames].map(createScreenCase).sort((a, b) => a.feature.localeCompare(b.feature));
