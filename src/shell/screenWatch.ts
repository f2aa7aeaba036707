import type { NavigationState, PartialState } from '@react-navigation/native';
import { Keyboard } from 'react-native';

import { screenTracker } from '@/core/logging/logging';
import { navigationRef, routeNameRef } from '@/core/navigation/references';
import { getFocusedElement, hasFocus } from '@/platform/input/focus';
import { setSessionScreen, startSessionAnalytics } from '@/platform/reports/sessionAnalytics';

/** The first screen is recorded once it has settled. */
const firstDelay = 1500;

/** Keeps the path of open routes up to date and reports each screen that comes to the front. */
export function watchScreens(): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const navigationReady = () => {
    void startSessionAnalytics();
    timer = setTimeout(() => {
      if (!navigationRef.isReady()) return;
      routeNameRef.current = pathOf(navigationRef.getRootState());
      void setSessionScreen(nameOf(routeNameRef.current));
    }, firstDelay);
  };
  /** What had the focus when the screens began to change. */
  let formerFocus: unknown;
  const stopActions = navigationRef.addListener('__unsafe_action__', ({ data }) => {
    if (!data.noop) formerFocus ??= getFocusedElement();
  });
  const stopState = navigationRef.addListener('state', ({ data }) => {
    analyticsScreenTracker(pathOf(data.state), formerFocus);
    formerFocus = undefined;
  });
  const stopReady = navigationRef.isReady() ? undefined : navigationRef.addListener('ready', navigationReady);
  if (!stopReady) navigationReady();

  return () => {
    clearTimeout(timer);
    stopReady?.();
    stopActions();
    stopState();
  };
}

function analyticsScreenTracker(path: string[], formerFocus: unknown): void {
  const former = routeNameRef.current;
  routeNameRef.current = path;
  // The first screen didn't come after another one, and may have opened the keyboard.
  if (!former.length) return;
  if (path.length === former.length && path.at(-1) === former.at(-1)) return;
  // The screen that opened may write into a field of its own by now.
  if (hasFocus(formerFocus)) Keyboard.dismiss();
  void setSessionScreen(nameOf(path));
  screenTracker(nameOf(path));
}

const nameOf = (path: string[]) => path.at(-1) ?? 'UNKNOWN_SCREEN';

/** The names of the focused routes, from the root to the screen that is seen. */
function pathOf(state: NavigationState | PartialState<NavigationState> | undefined): string[] {
  const route = state?.routes[state.index ?? 0];
  return route ? [route.name, ...pathOf(route.state)] : [];
}
