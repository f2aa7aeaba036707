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

import { phone } from './openScreen';

/**
 * Opens a screen with every route of the app behind it and the account's data kept fresh, against this file's sandbox.
 * Below it lies the empty screen "Start". With an account it needs `await signIn()` first.
 */
export function openRoute(name: string, params?: object) {
  return open(() => null, { name, params });
}

/** The same for what is no screen of its own, such as a card or a form: it is drawn as the screen "Start". */
export const openComponent = (component: ComponentType) => open(component);

function open(Start: ComponentType, ...above: { name: string; params?: object }[]) {
  const stack = <RootStack others={[{ name: 'Start', getComponent: () => Start }]} />;
  const routes = [{ name: 'Start' }, ...above];
  const drawn = render(
    <Provider store={store}>
      <SafeAreaProvider initialMetrics={phone}>
        <NavigationContainer ref={navigationRef} initialState={{ routes, index: above.length }}>
          {nestProviders([DoubleTapGuard, BreakpointProvider, FeatureFlagsProvider, ...screenProviders], stack)}
        </NavigationContainer>
      </SafeAreaProvider>
    </Provider>,
  );
  const closed = above.find(({ name }) => !navigationRef.getRootState()?.routeNames.includes(name));
  if (closed) throw new Error(`The app has no route "${closed.name}" for this visitor. Is a sign-in missing?`);
  return drawn;
}
