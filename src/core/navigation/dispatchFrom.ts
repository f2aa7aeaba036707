import type { NavigationAction } from '@react-navigation/native';

import { navigationRef } from './references';
import { isRouteOpen, type OpenRoute } from './returnTo';

/** Replaces or closes this very screen of the root stack, whichever is in front by now; nothing once it is gone. */
export function dispatchFrom(route: OpenRoute, action: NavigationAction): void {
  if (isRouteOpen(route))
    navigationRef.dispatch({ ...action, source: route.key, target: navigationRef.getRootState()?.key });
}
