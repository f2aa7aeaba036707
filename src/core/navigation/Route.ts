import type { ParamListBase } from '@react-navigation/native';
import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';

declare global {
  namespace ReactNavigation {
    /** `useNavigation()` opens any route by its name: features add theirs without a list of all parameters. */
    interface RootParamList extends ParamListBase {}
  }
}

/** What a screen gets from its navigator: `ScreenProps<{ token: string }>`, or `… | undefined` where it opens without. */
export type ScreenProps<Params extends object | undefined> = { route: { params: Params } };

/** One screen of the app, as its feature registers it. */
export type Route = {
  name: string;
  /** Loads the screen's code when it is first opened. */
  // biome-ignore lint/suspicious/noExplicitAny: every screen has parameters of its own
  getComponent: () => ComponentType<any>;
  options?: NativeStackNavigationOptions;
  /** Tells two open screens of one route apart by their parameters. */
  // biome-ignore lint/suspicious/noExplicitAny: as above
  getId?: (route: { params: any }) => string | undefined;
};

/** All screens of one feature, by who can open them. */
export type FeatureRoutes = {
  signedIn?: Route[];
  signedOut?: Route[];
  openToAll?: Route[];
  /** Open to all too, and drawn over the screen that opened them. */
  modals?: Route[];
};
