import { navigationRef } from './references';
import { isRouteFocused, isRouteOpen, type OpenRoute } from './returnTo';

/**
 * Waits until no other screen covers the route's screen. Resolves to false if the screen closes before that.
 *
 * Use this after an async task, before navigating. Meanwhile, an incoming call may have opened above the screen, and
 * the navigation would close the call.
 */
export function waitUntilFocusedOrClosed(route: OpenRoute): Promise<boolean> {
  return new Promise((resolve) => {
    const resolveIfSettled = () => {
      const isFocused = isRouteFocused(route);
      const isSettled = isFocused || !isRouteOpen(route);
      if (isSettled) resolve(isFocused);
      return isSettled;
    };
    if (resolveIfSettled()) return;
    const removeListener = navigationRef.addListener('state', () => {
      if (resolveIfSettled()) removeListener();
    });
  });
}
