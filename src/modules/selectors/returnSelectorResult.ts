import { navigateOrReplace } from '@/core/navigation/navigateOrReplace';
import type { RouteName } from '@/core/navigation/Route';
import { navigationRef } from '@/core/navigation/references';
import { type OpenRoute, returnTo } from '@/core/navigation/returnTo';

/** What a screen passes to any selector, beside that selector's own parameters. */
export type SelectorRequest = {
  /** The parameter in which the answer shall come; without one its fields come as parameters themselves. */
  __sourceRequest?: string;
  /** The asking screen's own route, or only the name of a screen that is to go on with the answer. */
  prevState?: OpenRoute | { name: RouteName; key?: undefined };
  /** Comes back unchanged within the answer. */
  extraScreenParams?: object;
};

/** For a screen that a selector opens, and that answers the selector's caller itself. */
export const forwardSelectorRequest = ({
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
  source: RouteName,
  fields: Fields,
) => ({
  ...request.extraScreenParams,
  __selectorSource: source,
  ...fields,
});

/** Goes back to the caller with the answer among its parameters. False, and nothing changes, where there is none. */
export function returnSelectorResult(request: SelectorRequest, source: RouteName, fields: object): boolean {
  const { __sourceRequest, prevState } = request;
  const answer = createSelectorResult(request, source, fields);
  const params = __sourceRequest ? { [__sourceRequest]: answer } : answer;
  if (prevState?.key) return returnTo(prevState as OpenRoute<object>, params);
  if (!prevState?.name) return false;
  navigateOrReplace(navigationRef, prevState.name as RouteName, params);
  return true;
}
