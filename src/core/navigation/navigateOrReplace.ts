import { type NavigationAction, StackActions } from '@react-navigation/native';

import type { RouteName, RouteParamsOf } from './Route';

type NavigationDispatcher = { dispatch: (action: NavigationAction) => void };

/**
 * Returns to the route if it is open, and closes the screens above it. Otherwise the route replaces the current screen.
 * Without a `name`, `params.routeName` is the name of the route.
 */
export const navigateOrReplace = <Name extends RouteName>(
  navigation: NavigationDispatcher,
  name?: Name,
  params?: Partial<RouteParamsOf<Name>> & { routeName?: RouteName },
): void => {
  const routeName = name || (params?.routeName ?? '');
  navigation.dispatch(StackActions.popTo(routeName, params));
};
