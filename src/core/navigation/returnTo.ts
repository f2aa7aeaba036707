import {
  CommonActions,
  type NavigationAction,
  type NavigationState,
  type PartialState,
  StackActions,
  TabActions,
} from '@react-navigation/native';

import { navigationRef } from './references';

declare const expects: unique symbol;

/** A screen's own route, as it passes it on to whoever shall answer it, and the answer that it expects. */
export type OpenRoute<Answer = unknown> = { key: string; name?: string; params?: object; [expects]?: Answer };

type Expected<Answer> = unknown extends Answer ? 'Declare the route as OpenRoute<Answer>' : Answer;

type Place = { state: NavigationState; index: number };

/**
 * Goes back to an open screen, wherever it stands, and merges the answer into its parameters. What lies above it
 * closes. False when that screen is gone; then nothing has changed.
 */
export function returnTo<Answer>(route: OpenRoute<Answer> | undefined, answer?: Expected<NoInfer<Answer>>): boolean {
  const places = route && placesOf(route);
  if (!places) return false;

  const owner = places.at(-1) as Place;
  if (answer) {
    dispatch({ ...CommonActions.setParams(answer as object), source: route.key }, owner);
  }
  for (const place of places) bringToFront(place);
  return true;
}

/** Whether the screen of this route is open, in front or below others. */
export const isRouteOpen = (route: OpenRoute | undefined): boolean => !!route && !!placesOf(route);

/** Whether nothing lies over the screen of this route. A navigator's own route counts with any of its screens. */
export const isRouteFocused = (route: OpenRoute): boolean =>
  !!placesOf(route)?.every(({ state, index }) => state.index === index);

/** Where the way from the root to the route leads through each navigator, the route's own last. */
const placesOf = ({ key }: OpenRoute) =>
  navigationRef.isReady() ? findPlaces(navigationRef.getRootState(), key) : null;

function findPlaces(state: NavigationState | PartialState<NavigationState> | undefined, key: string): Place[] | null {
  if (state?.stale !== false) return null;
  for (const [index, route] of state.routes.entries()) {
    const place = { state, index };
    if (route.key === key) return [place];
    const below = findPlaces(route.state, key);
    if (below) return [place, ...below];
  }
  return null;
}

function bringToFront(place: Place) {
  const { state, index } = place;
  if (index === state.index) return;
  const name = state.routes[index]?.name as string;
  dispatch(state.type === 'stack' ? StackActions.pop(state.index - index) : TabActions.jumpTo(name), place);
}

const dispatch = (action: NavigationAction, { state }: Place) =>
  navigationRef.dispatch({ ...action, target: state.key });
