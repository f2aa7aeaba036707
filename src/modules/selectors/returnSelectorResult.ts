import { navigateOrReplace } from '@/core/navigation/navigateOrReplace';
import type { RouteName } from '@/core/navigation/Route';
import { navigationRef } from '@/core/navigation/references';
import { type OpenRoute, returnTo } from '@/core/navigation/returnTo';

/**
 * The route params that tell a selector which screen gets its result. A selector is a screen on which the patient
 * selects something, such as a date. Each selector also has other params.
 */
export type ReturnTarget = {
  /**
   * The screen receives the selector's result in the route param with this name. Without a name, each field of the
   * result becomes a route param.
   */
  __sourceRequest?: string;
  /**
   * The screen that receives the result. Without a `key`, the result goes to any open screen with this `name`, or to a
   * new one.
   */
  prevState?: OpenRoute | { name: RouteName; key?: undefined };
  /** Fields that are returned with the result, such as the name of the form field. */
  extraScreenParams?: object;
};

/**
 * Selects the params that one selector passes on when it opens another. For example, the search for places opens a map.
 * The map then returns its result directly to the screen that opened the search.
 */
export const getReturnTarget = ({ __sourceRequest, prevState, extraScreenParams }: ReturnTarget): ReturnTarget => ({
  __sourceRequest,
  prevState,
  extraScreenParams,
});

export const createSelectorResult = <Fields extends object>(
  returnTarget: ReturnTarget,
  selectorName: RouteName,
  fields: Fields,
) => ({
  ...returnTarget.extraScreenParams,
  __selectorSource: selectorName,
  ...fields,
});

/**
 * Returns from a selector (a screen on which the patient selects something) to the screen that requested the result,
 * and sets the result as its route params. If that's impossible, does nothing and returns false.
 */
export function returnSelectorResult(returnTarget: ReturnTarget, selectorName: RouteName, fields: object): boolean {
  const { __sourceRequest: paramName, prevState: requestingScreen } = returnTarget;
  const result = createSelectorResult(returnTarget, selectorName, fields);
  const params = paramName ? { [paramName]: result } : result;
  if (requestingScreen?.key) {
    // `returnTo` returns false if the screen with this key is closed.
    return returnTo(requestingScreen as OpenRoute<object>, params);
  }
  if (!requestingScreen?.name) return false;
  // Return to any open screen with this name. If there is none, replace the current screen with a new one.
  navigateOrReplace(navigationRef, requestingScreen.name as RouteName, params);
  return true;
}
