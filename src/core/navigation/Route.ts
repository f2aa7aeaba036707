import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';

declare global {
  /** The parameters of every route, by its name. Each feature adds its own in its `routeNames.ts`. */
  interface RouteParams {}

  namespace ReactNavigation {
    interface RootParamList extends RouteParams {}
  }
}

export type RouteName = keyof RouteParams;

export type RouteParamsOf<Name extends RouteName> = ReactNavigation.RootParamList[Name];

/** A route's name and its parameters, for a function that opens one: `(...route: RouteArgs) => void`. */
export type RouteArgs<Name extends RouteName = RouteName> = {
  [Each in Name]: undefined extends RouteParamsOf<Each>
    ? [name: Each, params?: RouteParamsOf<Each>]
    : [name: Each, params: RouteParamsOf<Each>];
}[Name];

/** What the screen of a route gets from its navigator: `ScreenProps<'OTPScreen'>`. */
export type ScreenProps<Name extends keyof RouteParams> = { route: { params: RouteParams[Name] } };

/** One screen of the app, as its feature registers it. */
export type Route<Name extends string = string> = {
  name: Name;
  /** Loads the screen's code when it is first opened. */
  // biome-ignore lint/suspicious/noExplicitAny: every screen has parameters of its own
  getComponent: () => ComponentType<any>;
  // biome-ignore lint/suspicious/noExplicitAny: as above
  options?: NativeStackNavigationOptions | ((screen: { route: any }) => NativeStackNavigationOptions);
  /** Tells two open screens of one route apart by their parameters. */
  // biome-ignore lint/suspicious/noExplicitAny: as above
  getId?: (route: { params: any }) => string | undefined;
};

/** All screens of one feature, by who can open them. */
export type FeatureRoutes<Name extends string = keyof RouteParams> = {
  signedIn?: Route<Name>[];
  signedOut?: Route<Name>[];
  openToAll?: Route<Name>[];
  /** Open to all too, and drawn over the screen that opened them. */
  modals?: Route<Name>[];
};
