import { createNativeStackNavigator, type NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { ReactNode } from 'react';

import { Theme } from '@/components/theme/Theme';
import { ModalStackProvider } from '@/core/modalStack/ModalStackProvider';
import type { Route } from '@/core/navigation/Route';
import { FocusedScreen } from '@/core/screen/FocusedScreen';
import { useAppSelector } from '@/core/store/useAppSelector';

import { Modals, openToAllRoutes, signedInRoutes, signedOutRoutes } from './routes';
import { useStartTasks } from './useStartTasks';

const Stack = createNativeStackNavigator();

const screenOptions: NativeStackNavigationOptions = { headerShown: false, gestureEnabled: false };

/** A modal leaves the screen behind it visible. */
const modalOptions: NativeStackNavigationOptions = {
  presentation: 'transparentModal',
  animation: 'fade',
  contentStyle: { backgroundColor: Theme.Colors.brand.scrim },
};

/** Each screen has its own dialogs: they lie under whatever opens over it, such as a call, and close with it. */
const screenLayout = ({ children }: { children: ReactNode }) => (
  <FocusedScreen>
    <ModalStackProvider>{children}</ModalStackProvider>
  </FocusedScreen>
);

const toScreen = ({ options, ...route }: Route) => <Stack.Screen key={route.name} {...route} options={options} />;

const toModal = (route: Route) => toScreen({ ...route, options: { ...modalOptions, ...route.options } });

const useIsSignedIn = () => useAppSelector((state) => Boolean(state.Account.accessToken));

export function RoutingManager() {
  useStartTasks(useIsSignedIn());
  return <RootStack />;
}

/** Every screen of the app, and those given. It opens on the first one for whoever is signed in, or for nobody. */
export function RootStack({ others = [] }: { others?: readonly Route[] }) {
  const isSignedIn = useIsSignedIn();
  return (
    <Stack.Navigator
      initialRouteName={isSignedIn ? 'Tabbed' : 'Flow__Accounts/Login'}
      screenOptions={screenOptions}
      screenLayout={screenLayout}
    >
      {(isSignedIn ? signedInRoutes : signedOutRoutes).map(toScreen)}
      {openToAllRoutes.map(toScreen)}
      {Modals.map(toModal)}
      {others.map(toScreen)}
    </Stack.Navigator>
  );
}
