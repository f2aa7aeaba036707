import { CommonActions, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react';
import type { ReactNode } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';

import { FeatureFlagsProvider } from '@/core/flags/FeatureFlagsProvider';
import { ModalStackProvider } from '@/core/modalStack/ModalStackProvider';
import type { Route } from '@/core/navigation/Route';
import { navigationRef } from '@/core/navigation/references';
import { SnackbarConsumer } from '@/core/snackbar/SnackbarConsumer';
import { SnackbarContextProvider } from '@/core/snackbar/SnackbarContextProvider';
import { store } from '@/core/store/store';

const Stack = createNativeStackNavigator();
export const phone = {
  frame: { x: 0, y: 0, width: 360, height: 740 },
  insets: { top: 0, left: 0, right: 0, bottom: 0 },
};

/** What stands around every screen of the app, less the gates and services that only a start needs. */
export function AppFrame({ children }: { children: ReactNode }) {
  return (
    <Provider store={store}>
      <SafeAreaProvider initialMetrics={phone}>
        <NavigationContainer ref={navigationRef}>
          <FeatureFlagsProvider>
            <SnackbarContextProvider>
              <ModalStackProvider>{children}</ModalStackProvider>
              <SnackbarConsumer root position="top" />
            </SnackbarContextProvider>
          </FeatureFlagsProvider>
        </NavigationContainer>
      </SafeAreaProvider>
    </Provider>
  );
}

/**
 * Opens a screen as the app does: the real one, with the real store and navigation, against this file's sandbox.
 * Pass every route that the test goes on to; the first one opens unless another is named. With an account it needs
 * `await signIn()` first.
 */
export function openScreen(routes: readonly Route[], name = routes[0]?.name, params?: object) {
  return render(
    <AppFrame>
      <Stack.Navigator initialRouteName={name} screenOptions={{ headerShown: false }}>
        {routes.map((route) => (
          <Stack.Screen key={route.name} {...route} initialParams={route.name === name ? params : undefined} />
        ))}
      </Stack.Navigator>
    </AppFrame>,
  );
}

/** Goes on to a screen at once, also to one that only the test knows. */
export const navigateTo = (name: string, params?: object) =>
  act(() => navigationRef.dispatch(CommonActions.navigate(name, params)));

/** The names of all open screens, the one in front last. */
export const openRouteNames = () => navigationRef.getRootState()?.routes.map(({ name }) => name);
