import { type NavigationAction, StackActions } from '@react-navigation/native';

type Dispatches = { dispatch: (action: NavigationAction) => void };

/**
 * Goes back to the route where it is open, closing what lies above it; else puts it in the present screen's place.
 * Without a name the parameters' `routeName` counts.
 */
export const navigateOrReplace = (navigation: Dispatches, name = '', params?: { routeName?: string }): void =>
  navigation.dispatch(StackActions.popTo(name || (params?.routeName ?? ''), params));
