import type { NavigationAction } from '@react-navigation/native';

import { navigationRef } from './references';
import { isRouteOpen, type OpenRoute } from './returnTo';

/**
 * Replaces or closes one screen of the root stack, even if another screen is focused by now. Does nothing if the screen
 * is no longer open.
 */
export function dispatchFromRoute(route: OpenRoute, action: NavigationAction): void {
  if (!isRouteOpen(route)) return;
  navigationRef.dispatch({ ...action, source: route.key, target: navigationRef.getRootState()?.key });
}
