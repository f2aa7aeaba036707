import { settings } from '@/core/config';
import { navigationRef } from '@/core/navigation/references';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { wait } from '@/core/waits';
import { FormTypes } from '@/modules/forms/formTypes';
import { _getValidTokens } from '@/modules/queueTokens/records/validTokens';
import { verifyAndGetTokenDetailsBatched } from '@/modules/queueTokens/service';
import { signedOutRoutes } from '@/shell/routes';

import { control } from './control';
import type { RouteSamples } from './phone/RouteSamples';
import type { ResilienceCases } from './resilience/ResilienceCase';
import { signIn } from './signIn';

globalThis.askSandbox = async (method, path, body) => {
  const answer = await fetch(`${settings.productionURL}control${path}`, { method, body });
  const text = await answer.text();
  if (!answer.ok) throw new Error(`${method} /control${path} gave ${answer.status}: ${text}`);
  return text;
};

const files = require.context('../src', true, /routes\.samples\.ts$/);
const given = files.keys().map((file) => files<{ samples?: RouteSamples; resilienceCases?: ResilienceCases }>(file));
const samples: RouteSamples = Object.assign({}, ...given.map((file) => file.samples));
const resilienceCases: ResilienceCases = Object.assign({}, ...given.map((file) => file.resilienceCases));

/** In the running app: opens the screen or form that the address names, with its sample, for a new account. */
async function openSample(name: string) {
  const formType = name in FormTypes ? name : undefined;
  const {
    route = formType ? 'FormScreen' : name,
    params = samples[name],
    account: details,
  } = resilienceCases[name] ?? {};
  const isSignedOut = signedOutRoutes.some((one) => one.name === route);

  store.dispatch(System.SystemReset());
  const account = await (isSignedOut ? control.newAccount(details) : signIn(details));
  if (!isSignedOut) await verifyAndGetTokenDetailsBatched(_getValidTokens());
  const own = (await params?.(account)) as object | undefined;

  while (!navigationRef.isReady()) await wait(100);
  if (!navigationRef.getRootState()?.routeNames.includes(route)) throw new Error(`The app has no route "${name}".`);
  navigationRef.dispatch({
    type: 'NAVIGATE',
    payload: { name: route, params: formType ? { ...own, formType } : own },
  });
}

const name = new URLSearchParams(globalThis.location?.search).get('open');
if (name) void openSample(name);
