// Runs in the browser, for `npm run open`. Signs in to a new account with sample data, and opens the screen or form
// from the page's URL.
import { settings } from '@/core/config';
import { navigationRef } from '@/core/navigation/references';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { wait } from '@/core/waits';
import { FormTypes } from '@/modules/forms/formTypes';
import { _getValidTokens } from '@/modules/queueTokens/records/validTokens';
import { verifyAndGetTokenDetailsBatched } from '@/modules/queueTokens/service';
import { signedOutRoutes } from '@/shell/routes';

import type { RouteSamples } from './phone/RouteSamples';
import type { ResilienceCases } from './resilience/ResilienceCase';
import { sandbox } from './sandbox';
import { signIn } from './signIn';

globalThis.sendControlRequest = async (method, path, body) => {
  const response = await fetch(`${settings.productionURL}control${path}`, { method, body });
  const responseText = await response.text();
  if (!response.ok) throw new Error(`${method} /control${path} returned ${response.status}: ${responseText}`);
  return responseText;
};

const loadSampleFile = require.context('../src', true, /routes\.samples\.ts$/);
const sampleFiles = loadSampleFile
  .keys()
  .map((file) => loadSampleFile<{ samples?: RouteSamples; resilienceCases?: ResilienceCases }>(file));
const routeSamples: RouteSamples = Object.assign({}, ...sampleFiles.map(({ samples }) => samples));
const resilienceCases: ResilienceCases = Object.assign({}, ...sampleFiles.map((file) => file.resilienceCases));

/**
 * Opens one of these samples:
 * - the name of a route
 * - a form type, which opens the route "FormScreen" with this form
 * - the name of a resilience case (a screen for tests with a failing back end), which has a `route` of its own
 */
async function openSample(sampleName: string) {
  const formType = sampleName in FormTypes ? sampleName : undefined;
  const defaultRoute = formType ? 'FormScreen' : sampleName;
  // Routes and forms can also have a resilience case, which then replaces the defaults.
  const resilienceCase = resilienceCases[sampleName];
  const route = resilienceCase?.route ?? defaultRoute;
  const createParams = resilienceCase?.params ?? routeSamples[sampleName];
  const accountDetails = resilienceCase?.account;
  const isSignedOut = signedOutRoutes.some((signedOutRoute) => signedOutRoute.name === route);

  store.dispatch(System.SystemReset());
  const account = await (isSignedOut ? sandbox.createAccount(accountDetails) : signIn(accountDetails));
  // Load the patient records, which some `createParams` functions need.
  if (!isSignedOut) await verifyAndGetTokenDetailsBatched(_getValidTokens());
  const sampleParams = (await createParams?.(account)) as object | undefined;

  while (!navigationRef.isReady()) await wait(100);
  if (!navigationRef.getRootState()?.routeNames.includes(route))
    throw new Error(`The app has no route "${sampleName}".`);
  const params = formType ? { ...sampleParams, formType } : sampleParams;
  navigationRef.dispatch({ type: 'NAVIGATE', payload: { name: route, params } });
}

const requestedSample = new URLSearchParams(globalThis.location?.search).get('open');
if (requestedSample) void openSample(requestedSample);
