import { navigateOrReplace } from '@/core/navigation/navigateOrReplace';
import type { RouteName } from '@/core/navigation/Route';
import { navigationRef } from '@/core/navigation/references';
import { type OpenRoute, returnTo } from '@/core/navigation/returnTo';

/** The route params with which a screen requests a result from a selector. Each selector also has other params. */
export type SelectorRequest = {
  /**
   * The name of the route param that receives the result. Without this name, each field of the result becomes a route
   * param.
   */
  __sourceRequest?: string;
  /**
   * The route of the screen that receives the result. Without a `key`, any open screen with that `name` receives the
   * result. If no such screen is open, the screen opens in place of the selector.
   */
  prevState?: OpenRoute | { name: RouteName; key?: undefined };
  /** Additional fields for the result. */
  extraScreenParams?: object;
};

/**
 * A selector can open another screen, which returns the result in place of the selector. Returns the route params that
 * the other screen needs to return the result.
 */
export const getSelectorRequestParams = ({
  __sourceRequest,
  prevState,
  extraScreenParams,
}: SelectorRequest): SelectorRequest => ({
  __sourceRequest,
  prevState,
  extraScreenParams,
});

export const createSelectorResult = <Fields extends object>(
  request: SelectorRequest,
  sourceScreen: RouteName,
  fields: Fields,
) => ({
  ...request.extraScreenParams,
  __selectorSource: sourceScreen,
  ...fields,
});

/**
 * Returns to the screen that has requested the result, and sets the result as its route params. If the request contains
 * the screen's `key`, this only works while that screen is still open. If it is closed, or if no screen has requested a
 * result, returns false without any change.
 */
export function returnSelectorResult(request: SelectorRequest, sourceScreen: RouteName, fields: object): boolean {
  const { __sourceRequest: paramName, prevState: requestingScreen } = request;
  const result = createSelectorResult(request, sourceScreen, fields);
  // With a `paramName`, that route param receives the whole result. Otherwise, each field becomes a route param.
  const params = paramName ? { [paramName]: result } : result;
  if (requestingScreen?.key) return returnTo(requestingScreen as OpenRoute<object>, params);
  if (!requestingScreen?.name) return false;
  // The request has no `key`. If no screen with this name is open, open one in place of the selector.
  navigateOrReplace(navigationRef, requestingScreen.name as RouteName, params);
  return true;
}
