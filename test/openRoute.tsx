import { NavigationContainer } from '@react-navigation/native';
import { render } from '@testing-library/react';
import type { ComponentType } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';

import { FeatureFlagsProvider } from '@/core/flags/FeatureFlagsProvider';
import { BreakpointProvider } from '@/core/layout/BreakpointProvider';
import { navigationRef } from '@/core/navigation/references';
import { nestProviders } from '@/core/nestProviders';
import { store } from '@/core/store/store';
import { DoubleTapGuard } from '@/platform/input/DoubleTapGuard';
import { screenProviders } from '@/shell/Providers';
import { RootStack } from '@/shell/RoutingManager';

import { phoneMetrics } from './openScreen';

type OpenedRoute = { name: string; params?: object };

/**
 * Opens a screen of the app above an empty screen named "Start". The test can navigate to all other screens, and the
 * app's providers fetch the account's data. For screens that need an account, call `await signIn()` first. Routes that
 * `enqueue` adds to the queue don't open. To test these, use `openApp`.
 */
export function openRoute(name: string, params?: object) {
  return renderRoutes({ StartScreen: () => null, openedRoute: { name, params } });
}

/** Renders a component that isn't a screen, such as a card or a form, in the screen "Start". */
export const openComponent = (component: ComponentType) => renderRoutes({ StartScreen: component });

function renderRoutes({ StartScreen, openedRoute }: { StartScreen: ComponentType; openedRoute?: OpenedRoute }) {
  const providers = [DoubleTapGuard, BreakpointProvider, FeatureFlagsProvider, ...screenProviders];
  const startRoute = { name: 'Start', getComponent: () => StartScreen };
  const initialRoutes = openedRoute ? [{ name: 'Start' }, openedRoute] : [{ name: 'Start' }];
  const view = render(
    <Provider store={store}>
      <SafeAreaProvider initialMetrics={phoneMetrics}>
        <NavigationContainer
          ref={navigationRef}
          initialState={{ routes: initialRoutes, index: initialRoutes.length - 1 }}
        >
          {nestProviders(providers, <RootStack testRoutes={[startRoute]} />)}
        </NavigationContainer>
      </SafeAreaProvider>
    </Provider>,
  );
  if (openedRoute) assertRouteExists(openedRoute.name);
  return view;
}

function assertRouteExists(name: string) {
  const hasRoute = navigationRef.getRootState()?.routeNames.includes(name);
  if (!hasRoute)
    throw new Error(`The app has no route "${name}". If it is only for signed-in patients, sign in first.`);
}
