import { navigationRef } from './references';
import { isRouteFocused, isRouteOpen, type OpenRoute } from './returnTo';

/**
 * Waits until no other screen covers the route's screen. Resolves to false if the screen closes before that.
 *
 * Use this after an async task, before navigating. If an incoming call has opened during the task, the navigation would
 * close the call.
 */
export function waitUntilFocusedOrClosed(route: OpenRoute): Promise<boolean> {
  if (!isCovered(route)) return Promise.resolve(isRouteFocused(route));
  return new Promise((resolve) => {
    const removeListener = navigationRef.addListener('state', () => {
      if (isCovered(route)) return;
      removeListener();
      resolve(isRouteFocused(route));
    });
  });
}

const isCovered = (route: OpenRoute) => isRouteOpen(route) && !isRouteFocused(route);
