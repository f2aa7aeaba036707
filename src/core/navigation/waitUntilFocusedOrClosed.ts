import { navigationRef } from './references';
import { isRouteFocused, isRouteOpen, type OpenRoute } from './returnTo';

/**
 * Waits until no other screen covers the route's screen. Resolves to false if the screen closes before that.
 *
 * Use this after an async task, before navigating. If an incoming call has opened during the task, the navigation would
 * close the call.
 */
export function waitUntilFocusedOrClosed(route: OpenRoute): Promise<boolean> {
  if (isRouteFocused(route)) return Promise.resolve(true);
  if (!isRouteOpen(route)) return Promise.resolve(false);
  return new Promise((resolve) => {
    const removeListener = navigationRef.addListener('state', () => {
      const isFocused = isRouteFocused(route);
      const isClosed = !isRouteOpen(route);
      if (!isFocused && !isClosed) return;
      removeListener();
      resolve(isFocused);
    });
  });
}
