import { createNativeStackNavigator, type NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { ReactNode } from 'react';

import { Theme } from '@/components/theme/Theme';
import { ModalStackProvider } from '@/core/modalStack/ModalStackProvider';
import type { Route } from '@/core/navigation/Route';
import { FocusedScreen } from '@/core/screen/FocusedScreen';
import { useAppSelector } from '@/core/store/useAppSelector';

import { Modals as modalRoutes, openToAllRoutes, signedInRoutes, signedOutRoutes } from './routes';
import { useStartTasks } from './useStartTasks';

const Stack = createNativeStackNavigator();

const screenOptions: NativeStackNavigationOptions = { headerShown: false, gestureEnabled: false };

const modalOptions: NativeStackNavigationOptions = {
  presentation: 'transparentModal',
  animation: 'fade',
  contentStyle: { backgroundColor: Theme.Colors.brand.scrim },
};

/**
 * Each screen has its own stack of dialogs, so that a new screen, such as a call, covers the dialogs of the previous
 * screen.
 */
const renderScreenLayout = ({ children }: { children: ReactNode }) => (
  <FocusedScreen>
    <ModalStackProvider>{children}</ModalStackProvider>
  </FocusedScreen>
);

const renderScreen = ({ options, ...route }: Route) => <Stack.Screen key={route.name} {...route} options={options} />;

const renderModal = (route: Route) => renderScreen({ ...route, options: { ...modalOptions, ...route.options } });

const useIsSignedIn = () => useAppSelector((state) => Boolean(state.Account.accessToken));

export function RoutingManager() {
  const isSignedIn = useIsSignedIn();
  useStartTasks(isSignedIn);
  return <RootStack />;
}

/** All screens that the patient can open now. The first one is Home or the sign-in screen. */
export function RootStack({ testRoutes = [] }: { testRoutes?: readonly Route[] }) {
  const isSignedIn = useIsSignedIn();
  const accountRoutes = isSignedIn ? signedInRoutes : signedOutRoutes;
  return (
    <Stack.Navigator
      initialRouteName={isSignedIn ? 'Tabbed' : 'Flow__Accounts/Login'}
      screenOptions={screenOptions}
      screenLayout={renderScreenLayout}
    >
      {accountRoutes.map(renderScreen)}
      {openToAllRoutes.map(renderScreen)}
      {modalRoutes.map(renderModal)}
      {testRoutes.map(renderScreen)}
    </Stack.Navigator>
  );
}
