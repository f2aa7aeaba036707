import {
  CommonActions,
  type NavigationAction,
  type NavigationState,
  type PartialState,
  StackActions,
  TabActions,
} from '@react-navigation/native';

import { navigationRef } from './references';

declare const expectedResult: unique symbol;

/**
 * The route of an open screen. A screen passes its own route to another screen, which uses it to return a result.
 * `Result` is the type of the result that the screen expects.
 */
export type OpenRoute<Result = unknown> = { key: string; name?: string; params?: object; [expectedResult]?: Result };

/** Makes the compiler reject a result for a route whose `Result` type was not declared. */
type DeclaredResult<Result> = unknown extends Result ? 'Declare the route as OpenRoute<Result>' : Result;

type RoutePosition = { navigatorState: NavigationState; routeIndex: number };

/**
 * Returns to an open screen, in any navigator, and closes the screens above it. Merges the result into the screen's
 * route params. Returns false, without any change, if the screen is no longer open.
 */
export function returnTo<Result>(
  route: OpenRoute<Result> | undefined,
  result?: DeclaredResult<NoInfer<Result>>,
): boolean {
  const path = route && findPath(route);
  if (!path) return false;

  if (result) {
    const routePosition = path.at(-1) as RoutePosition;
    dispatchTo(routePosition.navigatorState, { ...CommonActions.setParams(result as object), source: route.key });
  }
  for (const position of path) focusRouteAt(position);
  return true;
}

/** Whether the route's screen is open, even if another screen covers it. */
export const isRouteOpen = (route: OpenRoute | undefined): boolean => !!route && !!findPath(route);

/**
 * Whether the route's screen is on top of all other screens. A route with a navigator counts as focused if one of the
 * navigator's screens is on top.
 */
export const isRouteFocused = (route: OpenRoute): boolean => !!findPath(route)?.every(isShownByNavigator);

const isShownByNavigator = ({ navigatorState, routeIndex }: RoutePosition) => navigatorState.index === routeIndex;

/** Returns the positions of all routes from the root navigator down to the given route. */
const findPath = ({ key }: OpenRoute) =>
  navigationRef.isReady() ? findPathInState(navigationRef.getRootState(), key) : null;

function findPathInState(
  state: NavigationState | PartialState<NavigationState> | undefined,
  routeKey: string,
): RoutePosition[] | null {
  // Before a navigator has rendered, it contains no open screens.
  const hasRendered = state?.stale === false;
  if (!hasRendered) return null;
  for (const [routeIndex, route] of state.routes.entries()) {
    const position = { navigatorState: state, routeIndex };
    if (route.key === routeKey) return [position];
    const innerPath = findPathInState(route.state, routeKey);
    if (innerPath) return [position, ...innerPath];
  }
  return null;
}

function focusRouteAt(position: RoutePosition) {
  if (isShownByNavigator(position)) return;
  const { navigatorState, routeIndex } = position;
  if (navigatorState.type === 'stack') {
    const topRouteIndex = navigatorState.index;
    const coveringScreenCount = topRouteIndex - routeIndex;
    dispatchTo(navigatorState, StackActions.pop(coveringScreenCount));
    return;
  }
  const tabName = navigatorState.routes[routeIndex]?.name as string;
  dispatchTo(navigatorState, TabActions.jumpTo(tabName));
}

const dispatchTo = (state: NavigationState, action: NavigationAction) =>
  navigationRef.dispatch({ ...action, target: state.key });
