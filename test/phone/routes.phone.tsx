import { control } from '@test/control';
import { signIn } from '@test/signIn';
import { act } from '@testing-library/react-native';

import { navigationRef } from '@/core/navigation/references';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { Modals, openToAllRoutes, signedInRoutes, signedOutRoutes } from '@/shell/routes';

import { featureOf, samples } from './features';
import { closeKeyboard, coveredByKeyboard, openKeyboard } from './keyboard';
import { browserOnly, openApp, waitUntilIdle } from './onAPhone';

const routes = [...signedOutRoutes, ...signedInRoutes, ...openToAllRoutes, ...Modals];

/** Screens that open another over themselves at once. */
const leadsOn: Record<string, string> = { BlankRequest__LabRequest: 'Flow__TermsAndConditions/TermsAndConditions' };

it.each(routes.map((route) => [featureOf(route.name), route.name, route] as const))(
  '%s opens %s',
  async (_feature, name, route) => {
    const { mock } = jest.spyOn(console, 'error').mockClear().mockImplementation();
    store.dispatch(ActionCreators.System.SystemReset());
    const account = await (signedOutRoutes.includes(route) ? control.newAccount() : signIn());
    await openApp();
    await waitUntilIdle();

    await act(async () => {
      const params = (await samples[name]?.(account)) as object | undefined;
      navigationRef.dispatch({ type: 'NAVIGATE', payload: { name, params } });
    });
    await waitUntilIdle();

    expect(mock.calls.map((call) => call.join(' '))).toEqual([]);
    expect(browserOnly()).toEqual({ elements: [], styles: [] });
    await openKeyboard();
    expect(coveredByKeyboard()).toEqual([]);
    await closeKeyboard();
    // A screen that has left again lacks an entry in its feature's routes.samples.ts.
    expect(navigationRef.getRootState()?.routes.at(-1)?.name).toBe(leadsOn[name] ?? name);
  },
);
