import type { NavigationProp } from '@react-navigation/native';

import type { RouteParamsOf } from '@/core/navigation/Route';

import { ScreenNames } from './routeNames';

type Navigation = Pick<NavigationProp<ReactNavigation.RootParamList>, 'navigate'>;

/** Goes back to the basket if it is already open, or opens it. */
export const openBasket = (navigation: Navigation, params?: RouteParamsOf<'Pharmacy/Basket'>) =>
  navigation.navigate(ScreenNames.Basket, params, { pop: true });

/** Goes back to the pharmacy's landing screen if it is already open, or opens it. */
export const openPharmacyLanding = (navigation: Navigation) =>
  navigation.navigate(ScreenNames.PharmacyLanding, undefined, { pop: true });
