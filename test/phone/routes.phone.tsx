import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act } from '@testing-library/react-native';

import { navigationRef } from '@/core/navigation/references';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { Modals as modalRoutes, openToAllRoutes, signedInRoutes, signedOutRoutes } from '@/shell/routes';

import { getFeature, routeSamples } from './features';
import { closeKeyboard, findTextsUnderKeyboard, openKeyboard } from './keyboard';
import { expectNoBrowserOnlyContent, openApp, waitUntilIdle } from './phoneApp';

const allRoutes = [...signedOutRoutes, ...signedInRoutes, ...openToAllRoutes, ...modalRoutes];

/**
 * Some screens immediately open another screen. The keys are the routes of these screens, and the values are the routes
 * that they open.
 */
const automaticallyOpenedRoutes: Record<string, string> = {
  BlankRequest__LabRequest: 'Flow__TermsAndConditions/TermsAndConditions',
};

function expectFocusedRoute(name: string) {
  const focusedRoute = navigationRef.getRootState()?.routes.at(-1)?.name;
  if (focusedRoute === name) return;
  throw new Error(
    `"${name}" should be open, but "${focusedRoute}" is. A screen closes if it lacks required params: add them to ` +
      '`samples` in the routes.samples.ts of its feature.',
  );
}

it.each(allRoutes.map((route) => [getFeature(route.name), route.name, route] as const))(
  '%s: opens the screen %s',
  async (_feature, name, route) => {
    const { mock: errorMock } = jest.spyOn(console, 'error').mockClear().mockImplementation();
    store.dispatch(ActionCreators.System.SystemReset());
    const account = await (signedOutRoutes.includes(route) ? sandbox.createAccount() : signIn());
    await openApp();
    await waitUntilIdle();

    await act(async () => {
      const params = (await routeSamples[name]?.(account)) as object | undefined;
      navigationRef.dispatch({ type: 'NAVIGATE', payload: { name, params } });
    });
    await waitUntilIdle();

    const loggedErrors = errorMock.calls.map((messages) => messages.join(' '));
    expect({ loggedErrors }).toEqual({ loggedErrors: [] });
    expectNoBrowserOnlyContent();
    await openKeyboard();
    const fieldsUnderKeyboard = findTextsUnderKeyboard();
    expect({ fieldsUnderKeyboard }).toEqual({ fieldsUnderKeyboard: [] });
    await closeKeyboard();
    expectFocusedRoute(automaticallyOpenedRoutes[name] ?? name);
  },
);
