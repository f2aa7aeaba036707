import { type NavigationAction, StackActions } from '@react-navigation/native';

import type { RouteName, RouteParamsOf } from './Route';

type Dispatches = { dispatch: (action: NavigationAction) => void };

/**
 * Goes back to the route where it is open, closing what lies above it; else puts it in the present screen's place.
 * Without a name the parameters' `routeName` counts.
 */
export const navigateOrReplace = <Name extends RouteName>(
  navigation: Dispatches,
  name?: Name,
  params?: Partial<RouteParamsOf<Name>> & { routeName?: RouteName },
): void => navigation.dispatch(StackActions.popTo(name || (params?.routeName ?? ''), params));
