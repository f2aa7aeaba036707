import type { NavigationProp } from '@react-navigation/native';

import type { RouteParamsOf } from '@/core/navigation/Route';

import { ScreenNames } from './routeNames';

type Navigation = Pick<NavigationProp<ReactNavigation.RootParamList>, 'navigate'>;

/** Goes back to the basket where one is open already. */
export const openBasket = (navigation: Navigation, params?: RouteParamsOf<'Pharmacy/Basket'>) =>
  navigation.navigate(ScreenNames.Basket, params, { pop: true });

/** The same for the pharmacy's first page. */
export const openLanding = (navigation: Navigation) =>
  navigation.navigate(ScreenNames.PharmacyLanding, undefined, { pop: true });
