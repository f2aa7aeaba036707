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

/** The window size of a phone without a notch. */
export const phoneMetrics = {
  frame: { x: 0, y: 0, width: 360, height: 740 },
  insets: { top: 0, left: 0, right: 0, bottom: 0 },
};

/** Wraps screens in the providers that every screen needs. */
export function AppFrame({ children }: { children: ReactNode }) {
  return (
    <Provider store={store}>
      <SafeAreaProvider initialMetrics={phoneMetrics}>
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
 * Opens one of the given routes, by default the first. The test can only navigate to these routes. To test with all
 * screens of the app, use `openRoute`. For screens that need an account, call `await signIn()` first.
 */
export function openScreen(routes: readonly Route[], initialRouteName = routes[0]?.name, params?: object) {
  return render(
    <AppFrame>
      <Stack.Navigator initialRouteName={initialRouteName} screenOptions={{ headerShown: false }}>
        {routes.map((route) => (
          <Stack.Screen
            key={route.name}
            {...route}
            initialParams={route.name === initialRouteName ? params : undefined}
          />
        ))}
      </Stack.Navigator>
    </AppFrame>,
  );
}

/** `name` can be any string, because tests can have their own routes. */
export const navigateTo = (name: string, params?: object) =>
  act(() => navigationRef.dispatch(CommonActions.navigate(name, params)));

/** Returns the names of all open routes. The route of the focused screen comes last. */
export const getOpenRouteNames = () => navigationRef.getRootState()?.routes.map(({ name }) => name);
