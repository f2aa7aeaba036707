import type { NavigationState, PartialState } from '@react-navigation/native';
import { Keyboard } from 'react-native';

import { screenTracker } from '@/core/logging/logging';
import { navigationRef, routeNameRef } from '@/core/navigation/references';
import { getFocusedElement, hasFocus } from '@/platform/input/focus';
import { setSessionScreen, startSessionAnalytics } from '@/platform/reports/sessionAnalytics';

/** The first screen can change right after the start, so wait before recording it. */
const firstScreenDelayMs = 1500;

/**
 * Keeps `routeNameRef` up to date, and reports each new screen to analytics. Returns a function that removes the
 * listeners.
 */
export function trackScreenChanges(): () => void {
  let firstScreenTimer: ReturnType<typeof setTimeout> | undefined;
  const handleReady = () => {
    void startSessionAnalytics();
    firstScreenTimer = setTimeout(() => {
      if (!navigationRef.isReady()) return;
      routeNameRef.current = getFocusedRouteNames(navigationRef.getRootState());
      void setSessionScreen(getScreenName(routeNameRef.current));
    }, firstScreenDelayMs);
  };

  let previousFocusedElement: unknown;
  const removeActionListener = navigationRef.addListener('__unsafe_action__', ({ data }) => {
    const changesState = !data.noop;
    // Several actions can lead to one screen change. Keep the focused element from before the first action.
    if (changesState) previousFocusedElement ??= getFocusedElement();
  });
  const removeStateListener = navigationRef.addListener('state', ({ data }) => {
    handleScreenChange(getFocusedRouteNames(data.state), previousFocusedElement);
    previousFocusedElement = undefined;
  });

  let removeReadyListener: (() => void) | undefined;
  if (navigationRef.isReady()) handleReady();
  else removeReadyListener = navigationRef.addListener('ready', handleReady);

  return () => {
    clearTimeout(firstScreenTimer);
    removeReadyListener?.();
    removeActionListener();
    removeStateListener();
  };
}

function handleScreenChange(routeNames: string[], previousFocusedElement: unknown): void {
  const previousRouteNames = routeNameRef.current;
  routeNameRef.current = routeNames;
  const isFirstScreen = !previousRouteNames.length;
  // `handleReady` reports the first screen to analytics. If this screen has opened the keyboard, don't close it.
  if (isFirstScreen) return;
  const hasSameName = routeNames.at(-1) === previousRouteNames.at(-1);
  const hasSameDepth = routeNames.length === previousRouteNames.length;
  // The navigation state also changes when the open screen gets new route params.
  if (hasSameName && hasSameDepth) return;

  // Keep the keyboard open if the new screen has moved the focus to a field of its own.
  const isFocusUnchanged = hasFocus(previousFocusedElement);
  if (isFocusUnchanged) Keyboard.dismiss();
  const screenName = getScreenName(routeNames);
  void setSessionScreen(screenName);
  screenTracker(screenName);
}

const getScreenName = (routeNames: string[]) => routeNames.at(-1) ?? 'UNKNOWN_SCREEN';

/** Returns the names of the focused routes, from the root navigator to the visible screen. */
function getFocusedRouteNames(state: NavigationState | PartialState<NavigationState> | undefined): string[] {
  const focusedRoute = state?.routes[state.index ?? 0];
  return focusedRoute ? [focusedRoute.name, ...getFocusedRouteNames(focusedRoute.state)] : [];
}
