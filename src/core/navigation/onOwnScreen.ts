import type { NavigationAction } from '@react-navigation/native';

import { navigationRef } from './references';
import { isOpen, type OpenRoute } from './returnTo';

/** Replaces or closes this very screen of the root stack, whichever is in front by now; nothing once it is gone. */
export function onOwnScreen(route: OpenRoute, action: NavigationAction): void {
  if (isOpen(route))
    navigationRef.dispatch({ ...action, source: route.key, target: navigationRef.getRootState()?.key });
}
