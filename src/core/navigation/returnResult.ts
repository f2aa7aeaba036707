import { type OpenRoute, returnTo } from './returnTo';

/** A screen passes these params to another screen that has to return a result. */
export type ResultRequest = {
  /** The name of the route param that receives the result. */
  __sourceRequest?: string;
  /** The route of the screen that expects the result. */
  prevState?: OpenRoute;
};

/**
 * Returns to the screen that expects the result, and sets the result as one of its route params. Returns false if no
 * screen expects a result, or if that screen is no longer open.
 */
export function returnResult(request: ResultRequest | undefined, sourceScreen: string, result: object): boolean {
  const { __sourceRequest: paramName, prevState } = request ?? {};
  if (!paramName || !prevState?.key || !prevState.name) return false;
  return returnTo(prevState as OpenRoute<object>, { [paramName]: { __selectorSource: sourceScreen, ...result } });
}
