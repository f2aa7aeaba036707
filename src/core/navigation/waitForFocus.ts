import { navigationRef } from './references';
import { isRouteFocused, isRouteOpen, type OpenRoute } from './returnTo';

/**
 * For what a screen does after a wait when that would close all above it: true once the screen is in front, so that a
 * call which came in meanwhile goes on. False when the screen has closed.
 */
export function waitForFocus(route: OpenRoute): Promise<boolean> {
  return new Promise((resolve) => {
    const isDecided = () => {
      const canGoOn = isRouteFocused(route);
      if (!canGoOn && isRouteOpen(route)) return false;
      resolve(canGoOn);
      return true;
    };
    if (isDecided()) return;
    const stop = navigationRef.addListener('state', () => {
      if (isDecided()) stop();
    });
  });
}
