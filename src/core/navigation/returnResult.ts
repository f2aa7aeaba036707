import { type OpenRoute, returnTo } from './returnTo';

/** What a screen that wants an answer passes to the one it asks. */
export type ResultRequest = {
  /** The parameter in which the answer shall come. */
  __sourceRequest?: string;
  /** The asking screen's own route. */
  prevState?: OpenRoute;
};

/** Goes back to the screen that asked, with the answer among its parameters. False when nobody asked, or is there. */
export function returnResult(request: ResultRequest | undefined, source: string, answer: object): boolean {
  const { __sourceRequest: name, prevState } = request ?? {};
  if (!name || !prevState?.key || !prevState.name) return false;
  return returnTo(prevState as OpenRoute<object>, { [name]: { __selectorSource: source, ...answer } });
}
