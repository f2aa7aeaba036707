import { globSync } from 'node:fs';

import { FormTypes } from '@/modules/forms/formTypes';
import { Modals as modalRoutes, openToAllRoutes, signedInRoutes, signedOutRoutes } from '@/shell/routes';

import { getFeature, loadModule, routeSamples } from '../phone/features';
import type { ResilienceCase, ResilienceCases } from './ResilienceCase';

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

const allRoutes = [...signedOutRoutes, ...signedInRoutes, ...openToAllRoutes, ...modalRoutes];
const caseNames = new Set([
  ...allRoutes.map(({ name }) => name),
  ...Object.keys(FormTypes),
  ...Object.keys(resilienceCases),
]);

function createScreenCase(caseName: string): ScreenCase {
  const formType = caseName in FormTypes ? caseName : undefined;
  const defaultRoute = formType ? 'FormScreen' : caseName;
  const { route = defaultRoute, params = routeSamples[caseName], ...resilienceCase } = resilienceCases[caseName] ?? {};
  const isSignedOut = signedOutRoutes.some((signedOutRoute) => signedOutRoute.name === route);
  return { ...resilienceCase, feature: getFeature(route), name: caseName, route, params, isSignedOut, formType };
}

/** The screens for the resilience tests: all routes, forms and `resilienceCases`. */
export const screenCases = [...caseNames].map(createScreenCase).sort((a, b) => a.feature.localeCompare(b.feature));
