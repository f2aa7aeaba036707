import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';

declare global {
  /** The params of every route, by route name. Each feature declares its own routes in `routeNames.ts`. */
  interface RouteParams {}

  namespace ReactNavigation {
    interface RootParamList extends RouteParams {}
  }
}

export type RouteName = keyof RouteParams;

export type RouteParamsOf<Name extends RouteName> = ReactNavigation.RootParamList[Name];

/** A route's name and params, as the arguments of a function that opens a route: `(...route: RouteArgs) => void`. */
export type RouteArgs<Name extends RouteName = RouteName> = {
  [EachName in Name]: undefined extends RouteParamsOf<EachName>
    ? [name: EachName, params?: RouteParamsOf<EachName>]
    : [name: EachName, params: RouteParamsOf<EachName>];
}[Name];

/** The props that the navigator passes to the screen of a route: `ScreenProps<'OTPScreen'>`. */
export type ScreenProps<Name extends keyof RouteParams> = { route: { params: RouteParams[Name] } };

/** An entry in a feature's list of screens. */
export type Route<Name extends string = string> = {
  name: Name;
  /** Loads the screen's code when the screen first opens. */
  // biome-ignore lint/suspicious/noExplicitAny: every screen has its own params
  getComponent: () => ComponentType<any>;
  // biome-ignore lint/suspicious/noExplicitAny: every screen has its own params
  options?: NativeStackNavigationOptions | ((screen: { route: any }) => NativeStackNavigationOptions);
  /** Creates an id from the params, so that one route can be open several times with different params. */
  // biome-ignore lint/suspicious/noExplicitAny: every screen has its own params
  getId?: (route: { params: any }) => string | undefined;
};

/** All screens of a feature, grouped by who can open them. */
export type FeatureRoutes<Name extends string = keyof RouteParams> = {
  signedIn?: Route<Name>[];
  signedOut?: Route<Name>[];
  openToAll?: Route<Name>[];
  /** Modals can open whether or not a patient is signed in. They are rendered over the screen that opened them. */
  modals?: Route<Name>[];
};
