import { createNativeStackNavigator, type NativeStackNavigationOptions } from '@react-navigation/native-stack';

import { Theme } from '@/components/theme/Theme';
import type { Route } from '@/core/navigation/Route';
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

const toScreen = ({ options, ...route }: Route) => <Stack.Screen key={route.name} {...route} options={options} />;

const toModal = (route: Route) => toScreen({ ...route, options: { ...modalOptions, ...route.options } });

/** Every screen of the app. It opens on the first one for whoever is signed in, or for nobody. */
export function RoutingManager() {
  const isSignedIn = useAppSelector((state) => Boolean(state.Account.accessToken));
  useStartTasks(isSignedIn);

  return (
    <Stack.Navigator initialRouteName={isSignedIn ? 'Tabbed' : 'Flow__Accounts/Login'} screenOptions={screenOptions}>
      {(isSignedIn ? signedInRoutes : signedOutRoutes).map(toScreen)}
      {openToAllRoutes.map(toScreen)}
      {Modals.map(toModal)}
    </Stack.Navigator>
  );
}
